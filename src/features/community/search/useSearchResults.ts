/*
 * Searches by keyword and spreads each answer over separate lists of members, forums, topics,
 * posts and goods. The source decides which call is made and which tabs there are. All lists load
 * their first page at the same moment and share one request; from the second page on, each list
 * asks for itself and picks its own part of the answer. Topics, forums and posts pass through the
 * shared records, so a change made elsewhere shows here too.
 */
import { computed } from 'vue'
import { type Found, search, searchKyv } from '@/api/search'
import type { ForumRecord, GoodsRecord, PostRecord, PostType, TopicRecord, UserSummary } from '@/api/records'
import { isOk, type Reply } from '@/api/reply'
import { sharedPosts } from '@/features/community/post'
import { hasVideos, useForumWord, useInit } from '@/store/init'
import { sharedRecord, sharedRecords } from '@/store/records'
import { usePagedList } from '@/ui/lists/usePagedList'
import { noteFollows } from '@/ui/members/useFollow'
import { kindName } from '@/ui/publishing/postKinds'

const row = 10

/** "os" searches the community, the id of a forum its posts, anything else the whole site. */
export function rangeOf(source = '') {
  if (source === 'os') return 'community'
  // `parseInt` reads leading digits, so '3' means a forum, while a missing source becomes '' and
  // means the whole site.
  return Number.isNaN(parseInt(source)) ? 'site' : 'forum'
}

/** The text of an empty list. In one part of the site it is "no more", as there may be results elsewhere. */
export const nothingFound = (source?: string) => (rangeOf(source) === 'site' ? undefined : '没有更多了')

export type SearchResults = ReturnType<typeof useSearchResults>

/** What a search finds, in a list for each kind. The first pages of all lists come with one answer. */
export function useSearchResults(keyword: string, source?: string) {
  const init = useInit()
  const range = rangeOf(source)

  function call(page: number) {
    const fields = { keyword, page, row }
    if (range === 'community') return searchKyv(fields)
    return search(range === 'forum' ? { ...fields, fid: source } : fields)
  }
  let beginning: Promise<Reply<Found>> | undefined
  // Whoever asks for page 1 while that call is under way gets the same promise. It is forgotten
  // once settled, so a later refresh asks anew instead of repeating an old answer or failure.
  const ask = (page: number) =>
    page > 1 ? call(page) : (beginning ??= call(1).finally(() => (beginning = undefined)))

  const pagesOf =
    <Item>(pick: (found: Found) => Item[] | undefined) =>
    async (page: number) => {
      const reply = await ask(page)
      if (!isOk(reply)) return reply
      const items = pick(reply.data) ?? []
      // Fewer than 10 entries of this kind end its list, even if other kinds go on. Exactly 10
      // lead to one more call, which may bring none.
      return { items, end: items.length < row }
    }

  const members = usePagedList<UserSummary>({ load: pagesOf(({ user }) => user) }, ({ uid }) => uid)
  noteFollows(() => members.items.value)
  const topics = usePagedList<TopicRecord>({ load: pagesOf(({ topic }) => sharedRecords('topic', topic)) })
  // An answer may lack `is_member`; then `is_follow` stands in for it, so that the shared record
  // has the field.
  const forums = usePagedList<ForumRecord>({
    load: pagesOf(({ forum = [] }) =>
      forum.map(one => sharedRecord('forum', { ...one, is_member: one.is_member ?? one.is_follow })),
    ),
  })

  function postsOf(
    pick: (found: Found) => PostRecord[] | undefined,
    types?: PostType[],
    { isWhole = false } = {},
  ) {
    const load = pagesOf(pick)
    return usePagedList<PostRecord>({
      async load(page) {
        const answer = await load(page)
        if (!('items' in answer)) return answer
        // Types left out here don't count towards the end: of 10 posts with 4 of the wanted types,
        // 4 are shown and the list still goes on. `isWhole` ends a list after its first page
        // regardless.
        const drawn = answer.items.filter(({ type }) => types?.includes(type) ?? true)
        return { end: answer.end || isWhole, items: sharedPosts(drawn) }
      },
    })
  }
  const posts = {
    all: postsOf(({ thread_content }) => thread_content, [1, 4, 6, 11, 12], { isWhole: true }),
    thread: postsOf(({ thread }) => thread, [1, 4, 6]),
    news: postsOf(({ thread_news }) => thread_news),
    weibo: postsOf(({ thread_weibo }) => thread_weibo),
    video: postsOf(({ thread_video }) => thread_video),
    answer: postsOf(({ thread_answer }) => thread_answer),
    question: postsOf(({ question }) => question),
  }
  const goods = {
    mall: usePagedList<GoodsRecord>({ load: pagesOf(({ product }) => product) }),
    school: usePagedList<GoodsRecord>({ load: pagesOf(({ zg_goods }) => zg_goods) }),
  }

  async function begin() {
    // The refreshes have to start together, as they share the first call only while it is under
    // way. One after the other, they would send a request each. The result is true only if every
    // list succeeded.
    const lists = [members, forums, topics, ...Object.values(posts), ...Object.values(goods)]
    const outcomes = await Promise.all(lists.map(list => list.refresh()))
    return outcomes.every(Boolean)
  }
  void begin()

  const forumWord = useForumWord()
  const tabs = computed(() => {
    const { config } = init
    const thread = { id: 'thread', name: kindName(1, config) } as const
    const forum = { id: 'forum', name: forumWord.value } as const
    const user = { id: 'user', name: '用户' } as const
    const news = { id: 'news', name: config.community.news_name || '资讯' } as const
    // A single list needs no tab.
    if (range === 'forum') return [{ ...thread, name: '' }]
    if (range === 'community') return [thread, forum, user, news]
    return [
      { id: 'all', name: '综合' } as const,
      thread,
      forum,
      user,
      news,
      { id: 'weibo', name: kindName(2, config) } as const,
      { id: 'topic', name: '话题' } as const,
      ...(hasVideos(config) ? [{ id: 'video', name: kindName(6, config) } as const] : []),
      { id: 'mall', name: '商品' } as const,
      { id: 'school', name: '学堂商品' } as const,
      { id: 'answer', name: kindName(12, config) } as const,
      { id: 'question', name: kindName(11, config) } as const,
    ]
  })

  return {
    tabs,
    members,
    forums,
    topics,
    posts,
    goods,
    /** The list of the first tab. It shows some of each kind, so a refresh loads all lists. */
    overview: {
      ...posts.all,
      refresh: begin,
      async loadMore() {
        // The mixed list ends with its first page, so there is never more to load, only a failed
        // beginning to repeat.
        if (posts.all.failed.value) await begin()
      },
    },
  }
}
