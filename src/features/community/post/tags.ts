import type { InitConfig } from '@/api/initConfig'
import { writerOf } from '@/api/nameless'
import type { ForumRecord, PostRecord } from '@/api/records'
import { type Id, isOn, isSameId } from '@/api/reply'
import { readCount } from '@/kit/format'

interface TagStyle {
  background: string
  color: string
  text?: string
  icon?: string
}

const plain = { background: '#f7f8fa', color: 'var(--grey)' }
const blue = { background: '#edf3fe', color: '#508bfe' }

const styles = {
  11: { background: '#ff794d', color: '#fff', text: '问卷' },
  12: { background: '#bc50fe', color: '#fff', text: '问题' },
  13: { background: '#508bfe', color: '#fff', text: '活动' },
  reward: { background: '#bc50fe', color: '#fff', text: '悬赏', icon: 'fluent--coin-stack-24-filled' },
  pay: { background: '#ff794d', color: '#fff', text: '付费' },
  default: plain,
  topic: { ...blue, icon: 'fluent--number-symbol-square-24-filled' },
  at: { background: 'rgba(51, 127, 255, 0.1)', color: 'var(--blue)' },
  audit: { ...plain, text: '审核中' },
  top: { ...blue, text: '置顶', icon: 'fluent--arrow-upload-24-regular' },
  recommend: {
    background: '#fff1ed',
    color: '#ff794d',
    text: '推荐',
    icon: 'fluent--thumb-like-24-filled',
  },
  essence: { background: '#fef6e7', color: '#faad14', text: '精华', icon: 'fluent--star-24-filled' },
  hot: { background: '#ffeded', color: '#ff4d4f', text: '热门', icon: 'fluent--fire-24-filled' },
  new: { background: 'rgba(82, 196, 26, 0.1)', color: '#52c41a', text: '新' },
} satisfies Record<string, TagStyle>

export type TagType = keyof typeof styles
export const tagStyles: Record<TagType, TagStyle> = styles

interface Reader {
  uid?: Id
  community: InitConfig['community']
  /** The card is in a feed. Only other lists mark the member's posts under review, and recommended ones. */
  inFeed?: boolean
  /** Marks pinned posts also outside a feed. */
  hasTop?: boolean
}

/** The one tag beside a post's author: the first that holds. */
export function headerTag(post: PostRecord, { uid, community, inFeed, hasTop }: Reader): TagType | undefined {
  const isMine = isSameId(uid, writerOf(post))
  if (!inFeed && isMine && Number(post.status) === 2 && !Number(post.qid ?? 0)) return 'audit'
  if ((inFeed || hasTop) && (isOn(post.index_top) || isOn(post.personal_top))) return 'top'
  if (!inFeed && isOn(post.detail_top) && isOn(community.recommend_icon)) return 'recommend'
  if (isOn(post.is_essence) && isOn(community.essence_icon)) return 'essence'
  if (readCount(post.reply_count) >= Number(community.threshold) && isOn(community.hot_icon)) return 'hot'
  return isOn(post.is_new) && isOn(community.new_icon) ? 'new' : undefined
}

interface TagsBelow {
  forums: ForumRecord[]
  /** All forums, when there are more than the two that are named. */
  more?: ForumRecord[]
  topic?: string
}

/**
 * The forums and the topic that a card names. Lists that don't name forums do so all the same for a post with a topic:
 * a feed then names two at most, and other lists leave out the topic.
 */
export function tagsBelow(
  post: PostRecord,
  { forum, inFeed }: { forum?: boolean; inFeed?: boolean },
): TagsBelow {
  // The list of a post without forums may hold nothing for its first one.
  const forums = [post.forum ?? []].flat().filter(Boolean)
  const topic = post.topic?.[0]
  const namesForums = forum && forums.length > 0 && Number(post.status) !== -1
  if (!namesForums && !topic) return { forums: [] }
  return {
    forums: forums.slice(0, 2),
    more: forums.length > 2 && (namesForums || !inFeed) ? forums : undefined,
    topic: namesForums || inFeed ? topic : undefined,
  }
}
