import { baseUrl } from '@/api/settings'

/** Codes as members' texts hold them, letter for letter, with the names of their pictures. */
export const fluentEmojis: Record<string, string> = {
  '[Kiss]': 'Face Blowing a Kiss.png',
  '[Tears]': 'Face with Tears of Joy.png',
  '[Cry]': 'Loudly Crying Face.png',
  '[Smiling]': 'Smiling Face with Open Hands.png',
  '[Confound]': 'Confounded Face.png',
  '[Mask]': 'Face with Medical Mask.png',
  '[Zany]': 'Zany Face.png',
  '[Vomit]': 'Face Vomiting.png',
  '[Kissing]': 'Kissing Face.png',
  '[Fearful]': 'Fearful Face.png',
  '[Pleading]': 'Pleading Face.png',
  '[Scream]': 'Face Screaming in Fear.png',
  '[AngryFace]': 'Angry Face.png',
  '[Zipper]': 'Zipper-Mouth Face.png',
  '[Expressionless]': 'Expressionless Face.png',
  '[SpiralEyes]': 'Face with Spiral Eyes.png',
  '[Shushing]': 'Shushing Face.png',
  '[MoneyMouth]': 'Money-Mouth Face.png',
  '[ThumbsUp]': 'Thumbs Up Light Skin Tone.png',
  '[ThumbsDown]': 'Thumbs Down Light Skin Tone.png',
  '[Victory]': 'Victory Hand Light Skin Tone.png',
  '[Ok]': 'OK Hand Light Skin Tone.png',
  '[Pingching]': 'Pinching Hand Light Skin Tone.png',
  '[Hands]': 'Folded Hands Light Skin Tone.png',
  '[Clap]': 'Clapping Hands Light Skin Tone.png',
  '[OpenHands]': 'Open Hands Light Skin Tone.png',
  '[Waing]': 'Waving Hand Light Skin Tone.png',
  '[Writing]': 'Writing Hand Light Skin Tone.png',
  '[PigFace]': 'Pig Face.png',
  '[Cat]': 'Cat with Wry Smile.png',
  '[Blowfish]': 'Blowfish.png',
  '[Yen]': 'Yen Banknote.png',
  '[Triangular]': 'Triangular Flag.png',
  '[Heart]': 'Beating Heart.png',
  '[Broken]': 'Broken Heart.png',
  '[1st]': '1st Place Medal.png',
  '[2nd]': '2nd Place Medal.png',
  '[3rd]': '3rd Place Medal.png',
  '[Selfie]': 'Selfie Light Skin Tone.png',
  '[Teacup]': 'Teacup Without Handle.png',
  '[New]': 'New Button.png',
  '[Check]': 'Check Mark Button.png',
  '[Anger]': 'Anger Symbol.png',
  '[Acceptable]': 'Japanese Acceptable Button.png',
  '[Hundred]': 'Hundred Points.png',
  '[Crab]': 'Crab.png',
  '[MoneyBag]': 'Money Bag.png',
  '[Zzz]': 'Zzz.png',
  '[Bomb]': 'Bomb.png',
}

const still = 'public/static/emoji/emojistatic/'
const moving = 'public/static/emoji/emoji/'

export const isEmojiCode = (text: string) => Object.hasOwn(fluentEmojis, text)
export const emojiAddress = (code: string) => baseUrl + still + fluentEmojis[code]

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
