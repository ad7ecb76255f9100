/*
 * Turns the file name of an icon into an SVG drawing. A name loses its ending and prefix and is
 * then tried as an empty-list picture, a coloured tile, a glyph of the icon set, directly or
 * through a substitute, and at last an emoji; the first hit wins. The tables decide which drawing
 * and colours a name gets, and the outlines come from two JSON icon sets. A name found nowhere
 * gives undefined, which callers have to handle.
 */
import { createRequire } from 'node:module'
import { nothing, tile } from './signs'

/**
 * The part of an icon set's JSON that is read here. The `undefined` forces each lookup to deal
 * with an unknown name.
 */
interface IconSet {
  icons: Record<string, { body: string; width?: number; height?: number } | undefined>
}

/**
 * An ES module has no `require` of its own. This one loads JSON from a package, and Node caches
 * it, so calling it for each icon parses a set only once.
 */
const load = createRequire(import.meta.url)

/**
 * Keyed by the glyph that is drawn, not by the file asked for: "play" becomes "play-20-filled"
 * first and so turns white. Glyphs without an entry are grey.
 */
const colours: Record<string, string> = {
  'thumb-like-24-filled': '#ff6b57',
  'star-24-filled': '#ffb11a',
  'checkmark-starburst-20-filled': '#337fff',
  'play-20-filled': '#ffffff',
  'number-symbol-square-20-filled': '#337fff',
  'number-symbol-square-24-filled': '#ff6b57',
  'ribbon-star-20-filled': '#ffb11a',
  'comment-note-20-filled': '#ff6b57',
}

/** A glyph of the icon set, as an element with these attributes. */
function glyph(name: string, attributes: string) {
  const { icons } = load('@iconify-json/fluent/icons.json') as IconSet
  const found = icons[name]
  // An icon without a size of its own counts as 20 by 20. The empty object only lets an unknown
  // name pass this line; the result is then undefined, on which the `??` behind both calls relies.
  const { width = 20, height = 20 } = found ?? {}
  return (
    found &&
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" ${attributes}>${found.body}</svg>`
  )
}

/**
 * Each value holds a glyph and the two ends of its gradient, from top left to bottom right. A name
 * listed here is never looked up among the substitutes.
 */
const tiles: Record<string, [glyph: string, from: string, to: string]> = {
  thread: ['document-text-24-filled', '#5aa9ff', '#3277ea'],
  weibo: ['chat-multiple-24-filled', '#ffc45a', '#f79a2c'],
  picture: ['image-24-filled', '#6fd6a8', '#30ab84'],
  video: ['video-24-filled', '#ff9a86', '#ee5b55'],
  questionnaire: ['clipboard-task-list-ltr-24-filled', '#b4a0ff', '#7d68e6'],
  answer: ['question-circle-24-filled', '#6fd3ea', '#2fa3c9'],
  'nav-sign': ['calendar-checkmark-24-filled', '#5aa9ff', '#3277ea'],
  'nav-activity': ['ticket-diagonal-24-filled', '#ff9a86', '#ee5b55'],
  'nav-ranking': ['trophy-24-filled', '#ffc45a', '#f79a2c'],
  'nav-topic': ['number-symbol-24-filled', '#6fd3ea', '#2fa3c9'],
  'nav-forum': ['apps-24-filled', '#b4a0ff', '#7d68e6'],
  'nav-school': ['hat-graduation-24-filled', '#6fd6a8', '#30ab84'],
  'nav-mall': ['shopping-bag-24-filled', '#ff9a86', '#ee5b55'],
  'nav-box': ['gift-24-filled', '#ff9ac0', '#e45a92'],
  'nav-circle': ['people-community-24-filled', '#5aa9ff', '#3277ea'],
  'nav-sale': ['flash-24-filled', '#ffc45a', '#f79a2c'],
  'nav-coupon': ['ticket-diagonal-24-filled', '#ff9a86', '#ee5b55'],
  'nav-points': ['coin-stack-24-filled', '#b4a0ff', '#7d68e6'],
  'nav-best': ['thumb-like-24-filled', '#ff9ac0', '#e45a92'],
  'nav-books': ['book-24-filled', '#6fd3ea', '#2fa3c9'],
  'weixin-share': ['chat-multiple-24-filled', '#5fd08a', '#2aae5b'],
  'weixin-friend': ['camera-24-filled', '#6fd6a8', '#30ab84'],
  'weixin-logo': ['chat-multiple-24-filled', '#5fd08a', '#2aae5b'],
  qq_login: ['person-chat-24-filled', '#5aa9ff', '#1f78e8'],
  'apple-logo': ['food-apple-24-filled', '#5b6270', '#22262e'],
  fly_login: ['paper-plane-24-filled', '#6fd3ea', '#2f7cf6'],
  wechat_payment: ['chat-multiple-24-filled', '#5fd08a', '#2aae5b'],
  alipay_payment: ['phone-24-filled', '#5aa9ff', '#1f78e8'],
  round_check_fill: ['checkmark-24-filled', '#5fd08a', '#2aae5b'],
  balance_payment: ['wallet-24-filled', '#ffc45a', '#f79a2c'],
  tokens_payment: ['coin-stack-24-filled', '#b4a0ff', '#7d68e6'],
  'task-like': ['thumb-like-24-filled', '#ff9a86', '#ee5b55'],
  'task-share': ['share-24-filled', '#6fd6a8', '#30ab84'],
  'task-web': ['globe-24-filled', '#6fd3ea', '#2fa3c9'],
  'task-profile': ['person-24-filled', '#b4a0ff', '#7d68e6'],
  signIn: ['gift-24-filled', '#ffc45a', '#f79a2c'],
  'site-news': ['megaphone-loud-24-filled', '#ffc45a', '#f79a2c'],
  'nav-help': ['chat-help-24-filled', '#a9b4c8', '#7b889f'],
}

/** Glyphs for files that aren't named after one. */
const substitutes: Record<string, string> = {
  'add-24-regular': 'add channel-add',
  'arrow-right-24-regular': 'icon-enter enter goinside to',
  'calendar-24-filled': 'signIn-min',
  'chat-24-filled': 'share_wechat weixin wx',
  'checkmark-circle-24-filled': 'selected is-select adopt on was-down',
  'chevron-left-24-regular': 'black-back back-black back',
  'chevron-right-24-regular': 'right-gray r',
  'circle-24-regular': 'select off',
  'clock-24-filled': 'timer-selected',
  'clock-24-regular': 'timer',
  'comment-note-24-filled': 'comment-note',
  'comment-off-24-regular': 'commentClose',
  'folder-24-regular': 'defaultIcon',
  'folder-open-24-regular': 'currentIcon',
  'crown-24-filled': 'v big-vip',
  'dismiss-24-regular': 'icon_close quxiao',
  'dismiss-circle-24-filled': 'close delete-btn channel-delete',
  'document-text-24-filled': 'article text file-read',
  'eye-off-24-regular': 'hide',
  'fire-24-filled': 'fire-selected',
  'fire-24-regular': 'fire',
  'info-24-filled': 'tips info-24-filled.',
  'link-24-filled': 'copy-link',
  'more-horizontal-24-regular': 'more opt',
  'music-note-2-24-filled': 'music audio',
  'number-symbol-square-24-filled': 'topic number-symbol-square-20-filled-search',
  'people-24-filled': 'share_moment people moreFocus',
  'person-24-filled': 'man girl',
  'phone-24-regular': 'phone-num',
  'play-20-filled': 'play document-24-play play-icon poster-play video-play',
  'share-24-regular': 'zhuanfa share-guide',
  'shield-checkmark-24-filled': 'security',
  'star-24-regular': 'star not-assess',
  'thumb-like-24-filled': 'slike-selected',
  'thumb-like-24-regular': 'slike thumb-like-regular',
  'toggle-left-24-filled': 'flex-switch',
  'vehicle-truck-profile-24-regular': 'not-send was-send',
  'wallet-24-filled': 'not-pay wallet payImg zhifubao open',
  'warning-24-filled': 'warning-24-filled-white',
  'money-24-filled': 'zhichu shouru huidashouru weiguanshouru weiguanfeiyong my-profit',
  'cart-24-filled': 'iconfontgouwu',
  'arrow-undo-24-filled': 'tuikuan tuihui-wendaxuanshang',
  'wallet-credit-card-24-filled': 'tixian-copy chongzhi',
  'premium-24-filled': 'topupvip',
  'calendar-ltr-24-filled': 'activity',
  'gift-24-filled': 'tip',
  'question-circle-24-filled': 'xuanshangwenti',
  'clipboard-text-ltr-24-filled': 'order-detail',
  'people-team-24-filled': 'my-team',
  'image-24-filled': 'invite-poster',
  'phone-24-filled': 'zfb',
}
/**
 * Turns the table round: "add channel-add" gives two entries, both leading to "add-24-regular". A
 * listed name can't hold a space, and if it stood under two glyphs, the later one would win.
 */
const others = new Map(
  Object.entries(substitutes).flatMap(([own, names]) => names.split(' ').map(name => [name, own])),
)

/**
 * Other names for emoji of the set. They are looked up after lower-casing, so a key with a capital
 * letter would never match.
 */
const emoji: Record<string, string> = {
  marshalling: 'crown',
  one: '1st-place-medal',
  second: '2nd-place-medal',
  three: '3rd-place-medal',
  step1: 'keycap-1',
  step2: 'keycap-2',
  step3: 'keycap-3',
  'smiling-face-with-open-hands': 'hugging-face',
}

/** The drawing for the name of an icon file: "fluent--star-24-filled.png", "close.min.png", "thread.png". */
export function iconFile(file: string) {
  // "close.min.png" becomes "close". Just the last ending is cut, so "info-24-filled..png" keeps a
  // dot, and the substitutes list it that way. "fluent-emoji_" doesn't match this prefix and is
  // removed before the emoji step.
  const name = file.replace(/(\.min)?\.\w+$/, '').replace(/^fluent(--|_)/, '')
  // Matches anywhere in the name, in capitals or not, before the tables are asked. Just "empty-2"
  // gets the picture for a failed load.
  if (/empty|no-power/i.test(name)) return nothing(name === 'empty-2')
  const [own, ...tints] = tiles[name] ?? []
  const [from = '', to = ''] = tints
  // The tile is 128 wide, so a glyph of 60 starts at (128 - 60) / 2 = 34 to sit in the middle. If
  // the set lacks the glyph, the bare tile is drawn.
  if (own) return tile(glyph(own, 'x="34" y="34" width="60" height="60" color="#fff"') ?? '', from, to)
  // Without a substitute, the name is tried as that of a glyph. The emoji step goes back to
  // `name`, as a substitute never names an emoji.
  const known = others.get(name) ?? name
  return (
    glyph(known, `width="96" height="96" color="${colours[known] ?? '#8a919f'}"`) ??
    emojiFile(name.replace('fluent-emoji_', ''))
  )
}

/** Emoji are named in words: "Thumbs Up Light Skin Tone.png". */
export function emojiFile(file: string) {
  // "Thumbs Up Light Skin Tone.png" becomes "thumbs-up-light". Without a dot nothing is cut, so
  // `iconFile` can pass a name that has already lost its ending.
  const name = file
    .replace(/( Skin Tone)?\.\w+$/, '')
    .toLowerCase()
    .replaceAll(' ', '-')
  const { icons } = load('@iconify-json/fluent-emoji-flat/icons.json') as IconSet
  const found = icons[emoji[name] ?? name]
  return (
    found &&
    `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="0 0 32 32">${found.body}</svg>`
  )
}
