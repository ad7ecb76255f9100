import type { InitConfig } from '@/api/initConfig'
import type { PostRecord } from '@/api/records'
import { type Id, isOk } from '@/api/reply'
import { myCollect, myPost } from '@/api/posts'
import { sharedPosts, sharedPostsBy } from '@/features/community/post'
import type { ListSource } from '@/ui/lists/usePagedList'
import { kindName, kindsOfSite, postKinds } from '@/ui/publishing/postKinds'

const row = 10

/** A tab for each kind of posts. Its name is the site's word, or else the page's. */
export function postTabs(config: InitConfig, { post, news = '资讯' }: { post?: string; news?: string } = {}) {
  const tabs = kindsOfSite(config).map(kind => ({
    id: postKinds[kind].list,
    name: kindName(kind, config, kind === 1 ? post : undefined),
  }))
  // Questionnaires and questions come last.
  const own = { id: 'news', name: config.community.news_name || news }
  return [...tabs.slice(0, -2), own, ...tabs.slice(-2)]
}

export type PostSource = ListSource<PostRecord>['load']

const pageOf = (posts: PostRecord[], page: number, items: PostRecord[], total?: unknown) => ({
  items,
  end: posts.length < row || page * row >= Number(total ?? Infinity),
})

/** Loads a member's posts, of one kind or "all". */
export const publishedBy =
  (uid: Id, type: string): PostSource =>
  async page => {
    const reply = await myPost({ uid, page, type })
    if (!isOk(reply)) return reply
    const { list = [], totalCount } = reply.data
    return pageOf(list, page, sharedPostsBy(uid, list), totalCount)
  }

/** Loads the posts that the reader has collected. */
export const collected =
  (type: string): PostSource =>
  async page => {
    const reply = await myCollect({ page, type })
    return isOk(reply) ? pageOf(reply.data, page, sharedPosts(reply.data)) : reply
  }
