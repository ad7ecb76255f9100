/*
 * Ids of members, posts and the like that always stay the same, for tests and for trying things out: open
 * /#/packageA/post-page/post-page?id=<one of knownPosts>.
 */

export const knownMembers = {
  /** An ordinary member: follows people, has joined forums, has written posts. */
  member: 1,
  /** May do everything on the whole site. */
  admin: 2,
  /** Administers the forum 户外徒步. */
  forumAdmin: 3,
  /** Administers every forum. */
  superModerator: 37,
  /** Recommends posts to channels, no more. */
  channelEditor: 38,
  /** Belongs to the organisation: shown with name, department and position. May use the AI's help with writing. */
  staff: 28,
  /** Registered yesterday: no avatar, follows nobody, has joined nothing. */
  newcomer: 31,
  /** Registered by WeChat: has no number, address or picture, follows nobody, has written nothing. */
  unbound: 54,
  /** Has no shipping address. */
  withoutAddress: 4,
  /** Their card can't be opened. */
  disabled: 32,
  /** May not write. */
  muted: 33,
} as const

export const knownForums = {
  /** Anybody joins at once. */
  hiking: 1,
  kitchen: 2,
  /** 40 posts, a pinned one, seven notices, two activities and a tab of pictures. */
  street: 3,
  pets: 4,
  digital: 5,
  books: 6,
  balcony: 7,
  cycling: 8,
  /** Newcomers apply, and its administrator decides. */
  workshop: 9,
  video: 10,
  /** Joining costs a yearly fee; the staff member has paid it. */
  photoClass: 11,
  /** Joining is paid for once. */
  geography: 12,
  /** Closed: only the organisation's own people may look in. */
  colleagues: 13,
  /** Nobody but administrators publishes here. */
  notices: 14,
  /** Anybody may join, but nobody else looks in. */
  morning: 15,
  /** Bought with points, of which the newcomer has too few. */
  darkroom: 16,
  /** A yearly fee in tokens. */
  tea: 17,
  /** Paid for once, but closed to newcomers now. */
  guides: 18,
  /** Costs a fee, but members are let in free of charge after a review. */
  volunteers: 19,
  /** Has no administrators, and long texts about itself. */
  dialects: 20,
  /** Has three administrators. The ordinary member is one of them. */
  neighbours: 21,
  /** Disabled: its pages send everybody away. */
  disabled: 99,
} as const

export const knownTopics = {
  weekend: 1,
  dinner: 2,
  sky: 3,
  desk: 4,
  breakfast: 5,
} as const

export const knownChannels = {
  follow: 1,
  recommend: 2,
  forum: 3,
  topic: 4,
  live: 5,
  /** Two columns of pictures. */
  waterfall: 6,
  /** Videos that open in the immersive viewer. */
  video: 7,
  outdoors: 8,
  food: 9,
  questions: 10,
  /** 2,000 posts. This one and the next two are only for trying things out: nobody finds them before `demo/channels`. */
  long: 11,
  /** Videos among other posts, none on its second page; they open in the immersive viewer. */
  mixed: 12,
  /** The same in two columns. */
  mixedColumns: 13,
  reading: 14,
  pets: 15,
  gadgets: 16,
  /** Has no title yet; on the home tab of the member who edits channels. */
  untitled: 17,
} as const

export const knownPosts = {
  /** Long, with headings, pictures, a table, a video and links of its own. */
  article: 1,
  /** This and the next ones: short posts, named after their number of pictures. */
  onePicture: 2,
  threePictures: 3,
  fourPictures: 4,
  fivePictures: 5,
  sevenPictures: 6,
  twelvePictures: 7,
  animatedPicture: 8,
  tallPicture: 9,
  textOnly: 10,

  uprightVideo: 11,
  wideVideo: 12,
  voice: 13,
  news: 14,

  questionnaireOpen: 15,
  questionnaireEnded: 16,
  questionnaireInReview: 17,

  questionOpen: 18,
  questionAccepted: 19,
  /** Its answers are paid for with points. */
  questionPaidLook: 20,

  event: 21,
  eventEnded: 22,

  anonymous: 23,
  mentions: 24,
  /** A school column and three goods. */
  goods: 25,
  attachments: 26,
  threeForums: 27,

  /** The text is paid for in yuan. */
  paidText: 28,
  /** The pictures are paid for in points. */
  paidPictures: 29,
  /** The attachment is paid for in tokens. */
  paidFile: 30,

  commentsClosed: 31,
  noComments: 32,
  twoComments: 33,
  threeComments: 34,
  /** One of the comments has 25 replies. */
  fortyFiveComments: 35,
  /** 2,000 comments. */
  manyComments: 36,

  inReview: 37,
  deleted: 38,
  /** Read only by members who are logged in. */
  membersOnly: 39,
  /** Read only by those who joined the paid forum 摄影课私享. */
  paidForum: 40,
  /** Nobody but the organisation's people may read it. */
  noAccess: 41,
  noAvatar: 42,
  /** An activity of the forum 街头摄影, as `eventEnded` is. */
  photoWalk: 43,
  /** The ordinary member's own, with all that an editor can put into a post. */
  ownArticle: 44,
  /** The ordinary member has answered it and may change that. */
  questionnaireAnswered: 45,
  /** The ordinary member has answered it, and its results are for its author. */
  questionnaireHidden: 46,
  /** The ordinary member's own, with 45 submissions, 12 of them from the volunteers. */
  ownQuestionnaire: 47,
  /** The ordinary member's own; nobody of the organisation has answered. */
  ownSmallQuestionnaire: 48,
  /** The ordinary member's own, for one department. */
  ownLimitedQuestionnaire: 49,
  /** The ordinary member's own, with a topic, pictures, a bounty and a school column. */
  ownQuestion: 50,
  /** The ordinary member's own; others pay points to read the accepted answer. */
  ownAcceptedQuestion: 51,
  /** Tells newcomers how the community works. */
  guide: 52,
} as const

/** Forty videos in the channel 视频. Each film shows its number. These have special features. */
export const knownClips = {
  first: 50_001,
  own: 50_002,
  anonymous: 50_003,
  /** The first of three by the same author. */
  sameAuthor: 50_004,
  /** The first of two neighbours with the same film. */
  sameFilm: 50_008,
  untitled: 50_010,
  withoutCover: 50_011,
  withoutAddress: 50_012,
  broken: 50_013,
  almostLong: 50_014,
  /** So long that it plays only once. */
  long: 50_015,
  silent: 50_016,
  goods: 50_017,
  column: 50_018,
  everything: 50_019,
  markup: 50_020,
  /** The first of five, with 999 to 123456 likes. */
  counts: 50_021,
} as const

/** Kinds of certification, named after their state for the ordinary member. */
export const knownCertifications = {
  /** Its form has every kind of item. */
  ready: 1,
  /** Even the member who registered by WeChat can meet its conditions. */
  newcomers: 2,
  everyCondition: 3,
  inReview: 4,
  certified: 5,
  refused: 6,
  /** Without conditions, privileges and form. */
  plain: 7,
} as const

/** Activities have ids of their own; their posts are `event`, `eventEnded` and `photoWalk`. */
export const knownEvents = {
  open: 501,
  ended: 502,
  photoWalk: 503,
  /** Its form has every kind of field. */
  everyField: 601,
  /** 9.90 yuan, or 8.90 and 100 points. */
  deduction: 602,
  tokens: 604,
  points: 605,
  moneyAndPoints: 606,
  noRight: 607,
  notBegun: 608,
  full: 609,
  /** By the ordinary member. */
  own: 610,
  /** The ordinary member has collected it. */
  cancelled: 611,
  /** Thirty members have come. */
  busy: 612,
} as const

/** Codes of tickets; the second one is as long as an invite code. */
export const knownTickets = {
  good: 'HUHU2026',
  short: 'SHAN777',
  used: 'USED0042',
  invalid: 'GONE0007',
} as const

/** Goods of the mall with special features. */
export const knownGoods = {
  /** In three colours and two sizes. One choice doesn't exist, another is sold out. */
  choices: 1,
  /** Five are left. */
  pot: 2,
  peel: 3,
  mitts: 4,
  longName: 7,
  tripod: 10,
  lamp: 11,
  /** Members pay less. */
  memberDiscount: 13,
  /** Only sold to members with a paid membership. */
  membersOnly: 14,
  /** Paid in yuan, points, both or tokens where the site has switched on plans. */
  plans: 15,
  soldOut: 16,
  /** No longer sold. */
  gone: 17,
  /** Has no services, reviews or plans, and only one is left. */
  bare: 18,
  /** Its only plan is in tokens. */
  tokens: 19,
  /** Two for each member. */
  limited: 20,
} as const

/** What the school sells. */
export const knownCourses = {
  /** Twelve lessons of all kinds, two to try, one very long. */
  column: 1,
  film: 2,
  sound: 4,
  freeArticle: 5,
  freeColumn: 6,
  shortFilms: 7,
  /** 300 lessons. */
  long: 8,
  /** Has no lessons yet. */
  empty: 9,
  membersOnly: 10,
  /** Members pay less, and points may be a part of the price. */
  memberDiscount: 11,
  tokens: 12,
  authorless: 13,
  /** The ordinary member has it on the shelf, and hasn't bought it. */
  onShelf: 14,
  /** The ordinary member has bought them. */
  boughtArticle: 15,
  boughtSound: 16,
  boughtFilm: 17,
  /** Its sound lies at an address of its own. */
  soundAddress: 18,
  lostFilm: 19,
  article: 20,
  /** Is gone; the ordinary member has collected it. */
  deleted: 99,
} as const

/** What the points mall has. */
export const knownPointsGoods = {
  points: 1,
  money: 2,
  both: 3,
  tokens: 4,
  /** Costs points alone, and 8 yuan for the post. */
  postage: 5,
  /** Two for each member. */
  limited: 6,
  last: 7,
  soldOut: 8,
  /** Nothing is sent, but a code: a text, a picture, or both. */
  text: 9,
  picture: 10,
  textAndPicture: 11,
} as const

/** Orders of the ordinary member by their number. Order 1 is there in the mall, the school and the points mall. */
export const knownOrders = {
  /** Closes in a day, an hour, a minute and a second. */
  unpaid: 1001,
  /** Closes a minute after the site was first asked for orders. */
  closing: 1002,
  /** To be sent; group buying, whose group still looks for members. */
  groupOpen: 1003,
  /** A flash sale. */
  onItsWay: 1004,
  /** No courier brings it. */
  withoutCourier: 1005,
  /** The courier says nothing yet. */
  withoutSteps: 1006,
  /** Six lines, one of them sold out since. */
  toReview: 1007,
  /** Its group is full. */
  groupFull: 1008,
  held: 1010,
  refunding: 1011,
  refunded: 1012,

  unpaidPrize: 2001,
  /** Something virtual. */
  unpaidCode: 2002,
  closingPrize: 2003,
  prizeToSend: 2004,
  prizeOnItsWay: 2005,
  prizeWithoutCourier: 2006,
  prizeWithoutSteps: 2007,
  code: 2008,

  unpaidColumn: 3001,
  unpaidSingle: 3002,
  /** In tokens. */
  unpaidInTokens: 3003,
  /** Three lines. */
  courses: 3004,
} as const

export const knownComments = {
  /** Has 25 replies. */
  longFloor: 9001,
} as const
