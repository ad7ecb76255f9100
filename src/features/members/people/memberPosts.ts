import type { InitConfig } from '@/api/initConfig'
import type { PostRecord } from '@/api/records'
import { myCollect } from '@/api/posts'
import { sharedPosts } from '@/features/community/post'
import { fullPages, type ListSource } from '@/ui/lists/usePagedList'
import { kindName, kindsOfSite, postKinds } from '@/ui/publishing/postKinds'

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

/** Loads the posts that the reader has collected. */
export const collected =
  (type: string): ListSource<PostRecord>['load'] =>
  async page =>
    fullPages(await myCollect({ page, type }), 10, sharedPosts)
