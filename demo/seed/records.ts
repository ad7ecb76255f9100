import type { EditablePost, PostRecord, PostType } from '../../src/api/records'
import type { Subject } from '../pictures'
import type { Plan } from '../sums'
import type { Member } from './members'

export interface Photo {
  subject: Subject
  /** Each number is another picture of the subject. */
  number: number
  width: number
  height: number
  moves?: boolean
}

export interface Forum {
  id: number
  name: string
  /** One line that its head shows. */
  title: string
  summary: string
  rules: string
  photo: [subject: Subject, number: number]
  /** Addresses of what its founder has uploaded in place of the photo. */
  logo?: string
  background?: string
  /** Its class in the directory, which lists forums that members have made apart from the site's own. */
  group: string
  madeByMember?: true
  hot?: true
  joining: 'open' | 'asked' | 'yearly fee' | 'bought' | 'closed'
  price?: number
  /** In yuan, unless it says otherwise. */
  priceIn?: 'points' | 'tokens'
  /** Its price on iOS, in tokens; free forums and those that aren't sold there have none. */
  priceOnIos?: number
  /** Days from today on which it opens and closes to those who want to pay. */
  entrance?: [from: number, to: number]
  /** Members don't pay, but are reviewed. */
  freeEntry?: true
  /** Nobody but its members looks in. */
  membersOnly?: true
  admins: number[]
  members: Set<number>
  /** When a yearly membership ends. */
  paidUntil: Map<number, number>
  /** Members beyond those that the seed names. */
  others: number
  /** What members publish: post types, with 2 for short posts; 4 alone: nothing. */
  publishes: string
  /** Posts belong to one of them; each is a tab of the forum's home. */
  classes: string[]
  /** Where members may leave their name out; everywhere, when it says nothing. */
  nameless?: 'nowhere' | string[]
  /** The forum that this one belongs to. */
  under?: number
  /** The class that is shown as pictures. */
  pictures?: string
  withoutTabs?: true
  /** Posts that stand above its lists. */
  notices: number[]
  pinned?: number
  /** Posts that tell of activities. */
  activities: number[]
}

export interface Topic {
  id: number
  title: string
  /** Its class; one that a member has made up has none. */
  group?: string
  summary: string
  by: number
  views: number
  followers: Set<number>
  others: number
}

export interface Channel {
  id: number
  title: string
  sign?: string
  /** Which posts it carries; channels without have a call of their own. */
  carries?: {
    forums?: number[]
    types?: PostType[]
    photos?: true
    long?: true
    /** The forty videos: behind its other posts, or among articles and news. */
    clips?: 'alone' | 'mixed'
  }
  columns?: true
  immersive?: true
  /** Members can neither move nor remove it. */
  fixed?: true
  /** Stands on the home tab only of members who have chosen it. */
  optional?: true
  /** Put before members who are new. */
  suggested?: true
  /** Takes posts that are recommended to it. */
  takes?: { admins: number[]; reviewed?: true; full?: true; intro: string }
  /** Posts that were recommended to it. */
  recommended?: number[]
}

/** What a member likes, collects or has paid for is kept by uid; the numbers count everybody else. */
export interface Post extends Signature {
  id: number
  type: PostType
  short: boolean
  forums: number[]
  topics: number[]
  title: string
  /** HTML; a short post's is plain text. Both hold emoji codes. */
  content: string
  photos: Photo[]
  /** Milliseconds since the epoch, as all times here. */
  time: number
  edited: number
  views: number
  likes: number
  likedBy: Set<number>
  collections: number
  collectedBy: Set<number>
  commentsClosed?: boolean
  anonymousComments?: boolean
  readers?: 'members' | 'staff'
  review?: true
  pay?: Pay
  paidBy: Set<number>
  event?: Event
  question?: Question
  /** That many comments are written when they are first asked for. */
  guests?: number
  /** Sent as it is. */
  more?: Partial<PostRecord & Omit<EditablePost, keyof PostRecord>>
}

export interface Pay {
  parts: ('content' | 'picture' | 'file')[]
  /** 0 yuan, 1 points, 2 tokens */
  in: 0 | 1 | 2
  amount: number
  /** Percent of the text that everybody may read. */
  free?: number
}

export interface Event {
  id: number
  place: string
  onSite: boolean
  seats: string
  enrollFrom: number
  enrollTo: number
  from: number
  to: number
  fee?: Plan
  /** Money that comes off the fee for points; `closed`: not for now. */
  deduction?: 'open' | 'closed'
  /** Not for everybody. */
  closed?: true
  /** Doesn't take place after all. */
  cancelled?: true
  category?: number
  form?: 'everything' | 'nothing'
  enrolled: Set<number>
  collectedBy: Set<number>
}

export interface Question {
  reward?: number
  /** Kind of points, or 10000 for tokens; points when it is left out. */
  rewardIn?: number
  /** The accepted comment; until there is one, nobody but the asker reads the answers. */
  accepted?: number
  /** What others pay to read the answers, 0 for nothing; left out, they stay with the asker. */
  look?: number
  lookIn?: number
}

/** Who wrote something, and whether others may know. */
export interface Signature {
  by: number
  anonymous?: boolean
}

export interface Comment extends Signature {
  id: number
  post: number
  /** The comment whose floor it stands on; 0 for a comment on the post itself. */
  floor: number
  /** What it answers on that floor. */
  to?: Signature
  content: string
  /** Addresses. */
  pictures: string[]
  time: number
  likes: number
  likedBy: Set<number>
  top?: boolean
  /** The asker's own addition to a question. */
  addition?: boolean
  mentions?: number[]
  departments?: string[]
}

export interface Community {
  members: Member[]
  forums: Forum[]
  topics: Topic[]
  channels: Channel[]
  posts: Post[]
  /** What only the channel 长列表 carries. */
  long: Post[]
  /** What only the channels for videos carry. */
  clips: Post[]
  /** By post. */
  comments: Map<number, Comment[]>
}
