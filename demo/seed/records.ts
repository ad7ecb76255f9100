import type { EditablePost, PostRecord, PostType } from '../../src/api/records'
import type { Subject } from '../pictures'
import type { Plan } from '../sums'
import type { Member } from './members'

export interface Photo {
  subject: Subject
  /** Each number gives another picture of the subject. */
  number: number
  width: number
  height: number
  moves?: boolean
}

export interface Forum {
  id: number
  name: string
  /** A line of text for the head of the forum. */
  title: string
  summary: string
  rules: string
  photo: [subject: Subject, number: number]
  /** The addresses of pictures that its founder has uploaded in place of the photo. */
  logo?: string
  background?: string
  /** Its class in the directory, which lists forums that members have made apart from the site's own. */
  group: string
  madeByMember?: true
  hot?: true
  joining: 'open' | 'asked' | 'yearly fee' | 'bought' | 'closed'
  price?: number
  /** What the price is in, if not in yuan. */
  priceIn?: 'points' | 'tokens'
  /** Its price on iOS, in tokens; missing for free forums and those that aren't sold there. */
  priceOnIos?: number
  /** The time in which members can pay to join, in days from today. */
  entrance?: [from: number, to: number]
  /** Members of the site apply to join and don't pay. */
  freeEntry?: true
  /** Only its members can read it. */
  membersOnly?: true
  admins: number[]
  members: Set<number>
  /** When a yearly membership ends. */
  paidUntil: Map<number, number>
  /** The number of members who aren't in `members`. */
  others: number
  /** What members publish: post types, with 2 for short posts; 4 alone: nothing. */
  publishes: string
  /** Posts belong to one of them; each is a tab of the forum's home. */
  classes: string[]
  /** The classes in which members can post anonymously. Missing: everywhere. */
  nameless?: 'nowhere' | string[]
  /** The forum that this one belongs to. */
  under?: number
  /** The class that is shown as pictures. */
  pictures?: string
  /** Posts pinned above its lists. */
  notices: number[]
  pinned?: number
  /** Posts of activities. */
  activities: number[]
}

export interface Topic {
  id: number
  title: string
  /** The class of the topic. Topics made up by members have none. */
  group?: string
  picture?: Subject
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
  /** Which posts the channel shows. Missing for channels that have a call of their own. */
  carries?: {
    forums?: number[]
    types?: PostType[]
    photos?: true
    long?: true
    /** Whether it has the forty videos: after its other posts, or mixed with articles and news. */
    clips?: 'alone' | 'mixed'
  }
  columns?: true
  immersive?: true
  /** Members can neither move nor remove it. */
  fixed?: true
  /** Only on the home tab of members who have chosen it. */
  optional?: true
  /** Only there to try things out: members aren't offered it. */
  hidden?: true
  /** Offered to new members. */
  suggested?: true
  /** Missing when no posts can be recommended to it. */
  takes?: { admins: number[]; reviewed?: true; full?: true; intro: string }
  /** Posts that were recommended to it. */
  recommended?: number[]
}

/** A post. Likes, collections and payments are kept by uid; the numbers beside them count everybody else. */
export interface Post extends Byline {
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
  /** The number of comments to make when they are first asked for. */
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
  /** How many points take a yuan off the fee. */
  deduction?: number
  /** Not everybody may enrol. */
  closed?: true
  /** The activity was cancelled. */
  cancelled?: true
  category?: number
  form?: 'everything' | 'nothing'
  enrolled: Set<number>
  collectedBy: Set<number>
}

export interface Question {
  reward?: number
  /** The kind of points, or 10000 for tokens. Missing: ordinary points. */
  rewardIn?: number
  /** The accepted comment. Until there is one, only the asker reads the answers. */
  accepted?: number
  /** What others pay to read the answers; 0: nothing. Missing: the asker keeps them. */
  look?: number
  lookIn?: number
}

/** The author of something, and whether they are anonymous. */
export interface Byline {
  by: number
  anonymous?: boolean
}

export interface Comment extends Byline {
  id: number
  post: number
  /** The comment to which this is a reply; 0 for a comment on the post itself. */
  floor: number
  /** The author of the reply that it answers, if any. */
  to?: Byline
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
  /** The posts that only the channel 长列表 has. */
  long?: Post[]
  /** The posts that only the video channels have. */
  clips: Post[]
  /** Comments by the id of their post. */
  comments: Map<number, Comment[]>
}
