import { baseUrl } from '@/api/settings'

/** Codes as members' texts hold them, letter for letter. Whoever writes one sees its name; then comes its picture. */
export const fluentEmojis: Record<string, [name: string, picture: string]> = {
  '[Kiss]': ['[飞吻]', 'Face Blowing a Kiss.png'],
  '[Tears]': ['[笑哭]', 'Face with Tears of Joy.png'],
  '[Cry]': ['[大哭]', 'Loudly Crying Face.png'],
  '[Smiling]': ['[抱抱]', 'Smiling Face with Open Hands.png'],
  '[Confound]': ['[纠结]', 'Confounded Face.png'],
  '[Mask]': ['[口罩]', 'Face with Medical Mask.png'],
  '[Zany]': ['[搞怪]', 'Zany Face.png'],
  '[Vomit]': ['[呕吐]', 'Face Vomiting.png'],
  '[Kissing]': ['[亲亲]', 'Kissing Face.png'],
  '[Fearful]': ['[害怕]', 'Fearful Face.png'],
  '[Pleading]': ['[可怜]', 'Pleading Face.png'],
  '[Scream]': ['[惊恐]', 'Face Screaming in Fear.png'],
  '[AngryFace]': ['[生气]', 'Angry Face.png'],
  '[Zipper]': ['[闭嘴]', 'Zipper-Mouth Face.png'],
  '[Expressionless]': ['[无语]', 'Expressionless Face.png'],
  '[SpiralEyes]': ['[晕了]', 'Face with Spiral Eyes.png'],
  '[Shushing]': ['[嘘声]', 'Shushing Face.png'],
  '[MoneyMouth]': ['[财迷]', 'Money-Mouth Face.png'],
  '[ThumbsUp]': ['[点赞]', 'Thumbs Up Light Skin Tone.png'],
  '[ThumbsDown]': ['[差评]', 'Thumbs Down Light Skin Tone.png'],
  '[Victory]': ['[胜利]', 'Victory Hand Light Skin Tone.png'],
  '[Ok]': ['[好的]', 'OK Hand Light Skin Tone.png'],
  '[Pingching]': ['[一点点]', 'Pinching Hand Light Skin Tone.png'],
  '[Hands]': ['[合十]', 'Folded Hands Light Skin Tone.png'],
  '[Clap]': ['[鼓掌]', 'Clapping Hands Light Skin Tone.png'],
  '[OpenHands]': ['[摊手]', 'Open Hands Light Skin Tone.png'],
  '[Waing]': ['[挥手]', 'Waving Hand Light Skin Tone.png'],
  '[Writing]': ['[写字]', 'Writing Hand Light Skin Tone.png'],
  '[PigFace]': ['[猪头]', 'Pig Face.png'],
  '[Cat]': ['[猫咪]', 'Cat with Wry Smile.png'],
  '[Blowfish]': ['[河豚]', 'Blowfish.png'],
  '[Yen]': ['[钞票]', 'Yen Banknote.png'],
  '[Triangular]': ['[小旗]', 'Triangular Flag.png'],
  '[Heart]': ['[心动]', 'Beating Heart.png'],
  '[Broken]': ['[心碎]', 'Broken Heart.png'],
  '[1st]': ['[金牌]', '1st Place Medal.png'],
  '[2nd]': ['[银牌]', '2nd Place Medal.png'],
  '[3rd]': ['[铜牌]', '3rd Place Medal.png'],
  '[Selfie]': ['[自拍照]', 'Selfie Light Skin Tone.png'],
  '[Teacup]': ['[喝茶]', 'Teacup Without Handle.png'],
  '[New]': ['[新字牌]', 'New Button.png'],
  '[Check]': ['[打勾]', 'Check Mark Button.png'],
  '[Anger]': ['[冒火]', 'Anger Symbol.png'],
  '[Acceptable]': ['[可字牌]', 'Japanese Acceptable Button.png'],
  '[Hundred]': ['[满分]', 'Hundred Points.png'],
  '[Crab]': ['[螃蟹]', 'Crab.png'],
  '[MoneyBag]': ['[钱袋]', 'Money Bag.png'],
  '[Zzz]': ['[睡觉]', 'Zzz.png'],
  '[Bomb]': ['[炸弹]', 'Bomb.png'],
}

const still = 'public/static/emoji/emojistatic/'
const moving = 'public/static/emoji/emoji/'

export const isEmojiCode = (text: string) => Object.hasOwn(fluentEmojis, text)
export const emojiAddress = (code: string) => `${baseUrl}${still}${fluentEmojis[code]?.[1]}`

const codes = new Map(Object.entries(fluentEmojis).map(([code, [name]]) => [name, code]))
const inBrackets = /\[[^[\]]+\]/g

/** A text as fields show it, with names that the writer can read. */
export const withNames = (text: string) => text.replace(inBrackets, code => fluentEmojis[code]?.[0] ?? code)
/** A text as it is stored and sent. */
export const withCodes = (text: string) => text.replace(inBrackets, name => codes.get(name) ?? name)
/** How long a text with names may be, so that it keeps within a limit when it is sent. */
export const mostWithNames = (text: string, limit: number) => limit - withCodes(text).length + text.length

/** The picture viewer shows emoji in their moving form. */
export const movingAddress = (address: string) => address.replace(still, moving)

/** Turns the codes of a text into pictures. The result is HTML, which only `RichText` draws. */
export const parseEmotion = (text: string) =>
  text.replace(/<\/?[a-z][^<>]*>|\[[^[\]()|]*\]/gi, found =>
    isEmojiCode(found) ? `<img src="${emojiAddress(found)}" alt="${found}">` : found,
  )

/** Emoji of the phone's own keyboard travel percent-encoded. A code that can't be read stays as it is. */
export const systemEmoji = (text: string) =>
  text.replace(/\[\[emjoi[nm]:([^[\]]+)\]\]/g, (whole, code: string) => {
    try {
      return decodeURIComponent(code)
    } catch {
      return whole
    }
  })
