import type { InitConfig } from '@/api/initConfig'
import type { PostRecord } from '@/api/records'
import { type Id, isOk } from '@/api/reply'
import { myCollect, myPost } from '@/api/user'
import { type FeedPost, preparePosts } from '@/features/community/post'
import { hasVideos } from '@/store/init'

const row = 10

/** Kinds of posts, in the words of the site, or else of the page; videos only where the site has them. */
export function postKinds(config: InitConfig, { post = '帖子', news = '资讯' } = {}) {
  const { com_thread_name, weibo_name, video_name, news_name } = config.community
  return [
    { id: 'post', name: com_thread_name || post },
    { id: 'weibo', name: weibo_name || '动态' },
    ...(hasVideos(config) ? [{ id: 'video', name: video_name || '视频' }] : []),
    { id: 'news', name: news_name || news },
    { id: 'question', name: '问卷' },
    { id: 'answer', name: '问题' },
  ]
}

export type PostSource = (page: number) => Promise<{ items: FeedPost[]; end: boolean } | undefined>

const pageOf = (posts: PostRecord[], page: number, total: unknown) => ({
  items: preparePosts(posts, page),
  end: posts.length < row || page * row >= Number(total ?? Infinity),
})

/** What a member has published, of one kind or "all". */
export const publishedBy =
  (uid: Id, type: string): PostSource =>
  async page => {
    const reply = await myPost({ uid, page, type })
    return isOk(reply) ? pageOf(reply.data.list ?? [], page, reply.data.totalCount) : undefined
  }

/** What the reader has collected. */
export const collected =
  (type: string): PostSource =>
  async page => {
    const reply = await myCollect({ page, type })
    return isOk(reply) && Array.isArray(reply.data) ? pageOf(reply.data, page, reply.count) : undefined
  }
