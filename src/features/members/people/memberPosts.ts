import type { InitConfig } from '@/api/initConfig'
import { isArticle, wantsAnswers } from '@/api/recordRules'
import type { PostRecord } from '@/api/records'
import { myCollect } from '@/api/posts'
import { sharedPosts } from '@/features/community/post'
import { fullPages, type ListSource } from '@/ui/lists/usePagedList'
import { kindName, kindsOfSite, postKinds } from '@/ui/publishing/postKinds'

/** A tab for each kind of posts. Its name is the site's word, or else the page's. */
export function postTabs(config: InitConfig, { post, news = '资讯' }: { post?: string; news?: string } = {}) {
  const tabs = kindsOfSite(config).map(kind => ({
    id: postKinds[kind].list,
    name: kindName(kind, config, isArticle({ kind }) ? post : undefined),
    isLast: wantsAnswers({ kind }),
  }))
  const own = { id: 'news', name: config.community.news_name || news }
  return [...tabs.filter(({ isLast }) => !isLast), own, ...tabs.filter(({ isLast }) => isLast)]
}

/** Loads the posts that the reader has collected. */
export const collected =
  (type: string): ListSource<PostRecord>['load'] =>
  async page =>
    fullPages(await myCollect({ page, type }), 10, sharedPosts)
