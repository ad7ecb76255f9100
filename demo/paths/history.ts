/*
 * Shows and clears what the logged-in member has looked at, goods and posts. Goods are a list of
 * views with ids of their own; posts are a map from post id to the time of reading. Every handler
 * gets both through own(), and the deletions change what it returns.
 */
import { belongingsOf } from '../members/belongings'
import { type Call, loggedIn, ok, pageOf, type Paths } from '../call'
import { goodsById } from '../shop/goods'
import { isListed, postRecord } from '../community/posts'
import type { Post } from '../seed/records'
import { goodsRecord } from '../seed/goods'
import { seconds } from '../time'
import { ids } from '../community/writing'

const own = (call: Call) => belongingsOf(call.site, loggedIn(call))

/** The name that the site's settings have for a post's kind. */
function signOf({ type, short, event }: Post) {
  // An event counts as such whatever its type, so this comes first. Type 1 is split by `short`,
  // and a type outside the table gives undefined.
  if (event) return 'event'
  if (type === 1) return short ? 'weibo' : 'thread'
  return { 4: 'news', 6: 'video', 11: 'questionnaire', 12: 'answer' }[Number(type)]
}

/** What members have looked at. */
export const history: Paths = {
  'ebapi/store_api/getViewList': call => {
    const { viewedGoods } = own(call)
    // Goods that are gone keep their entry, with an empty `store_data`, so the view can still be
    // deleted by its id.
    const page = pageOf(viewedGoods, { page: call.fields.page }).map(({ id, goods, time }) => {
      const item = goodsById(call.site, goods)
      return {
        id,
        product_id: goods,
        add_time: seconds(time),
        store_data: item && !item.isGone ? goodsRecord(item) : {},
      }
    })
    return ok(page, { count: viewedGoods.length })
  },
  'ebapi/store_api/ViewDelete': call => {
    const belongings = own(call)
    const gone = ids(call.fields.views)
    // Compares the ids of the views, not those of the goods: the same product may have been viewed
    // more than once.
    belongings.viewedGoods = belongings.viewedGoods.filter(({ id }) => !gone.includes(id))
    return ok('')
  },

  'vyapi/common/getBrowsingList': call => {
    const { type, keyword = '' } = call.fields
    const read = own(call).readPosts
    // Starts from the site's posts, not from the map, so a post that is no longer there or no
    // longer listed drops out by itself. Sorting by time comes before the paging.
    const found = call.site.community.posts
      .filter(post => read.has(post.id) && signOf(post) === type && isListed(call, post))
      .filter(({ title, content }) => `${title}${content}`.includes(String(keyword)))
      // A post can't have been read before it was published.
      .map(post => ({ post, time: Math.max(post.time, read.get(post.id) ?? 0) }))
      .sort((one, other) => other.time - one.time)
    return ok(
      pageOf(found, call.fields).map(({ post, time }) => ({
        ...postRecord(call, post),
        browsing_id: post.id,
        read_time: seconds(time),
      })),
    )
  },
  'vyapi/common/deleteBrowsing': call => {
    // The list sends the post's id as `browsing_id`, which is the key of the map.
    own(call).readPosts.delete(Number(call.fields.id))
    return ok('')
  },
  'vyapi/common/clearBrowsing': call => {
    own(call).readPosts.clear()
    return ok('')
  },
}
