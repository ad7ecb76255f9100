/*
 * Serves channels: their settings and lists, a member's own selection, recommending posts to them
 * and the pages of their contents. What a channel shows follows from its carries, which postsIn
 * turns into a list of posts; a request then cuts its page out of that list. Recommendations are
 * written onto the channel object that postsIn reads, so they show from the next request on. A
 * channel without carries has no contents to ask for, and one without takes accepts no
 * recommendations.
 */
import { type Call, type Paths, flag, loggedIn, ok, pageOf, refuse } from '../call'
import { channelRecord, channelRows, ownChannels } from '../community/channels'
import { checkAccess, isListed, postById, postRecord } from '../community/posts'
import type { Channel, Post } from '../seed'
import { longList } from '../seed/long'

/**
 * Posts on a page. The order that mixed builds relies on the same number, so both have to change
 * together.
 */
const row = 10

/** The channel's posts, newest first; without those that are shown above the list. */
function postsIn(call: Call, { carries = {}, recommended = [] }: Channel): Post[] {
  const { community } = call.site
  // Long and mixed lists return early, so neither the filters nor the recommendations below touch
  // them.
  if (carries.long) return longList(community)
  if (carries.clips === 'mixed') return mixed(call)
  const { forums, types, photos } = carries
  // Posts marked index_top are left out only in a channel without any filter; a channel limited to
  // certain forums, types or photos keeps them.
  const everything = !forums && !types && !photos
  // A recommended post skips the filters but must still be listed for this caller. The filters add
  // up: with forums [3] and types [1], a post has to lie in forum 3 and be of type 1. Type 6
  // passes the photo filter without having photos.
  const posts = community.posts.filter(
    post =>
      isListed(call, post) &&
      (recommended.includes(post.id) ||
        (!(everything && post.more?.index_top) &&
          (!forums || post.forums.some(id => forums.includes(id))) &&
          (!types || types.includes(post.type)) &&
          (!photos || post.photos.length || post.type === 6))),
  )
  return carries.clips ? [...posts, ...community.clips] : posts
}

/** Videos and other posts in turn, but no video on the second page. */
function mixed(call: Call): Post[] {
  const { posts, clips } = call.site.community
  const others = posts.filter(
    post =>
      ((post.type === 1 && post.photos.length && post.forums.length) || post.type === 4) &&
      isListed(call, post),
  )
  // Clip 0 is followed by other post 10, clip 1 by post 11 and so on. The first ten others are
  // held back for the second page. When the others run out, the slice is empty and clips follow
  // each other directly.
  const list = clips.flatMap((clip, index) => [clip, ...others.slice(index + row, index + row + 1)])
  // With five clips and fifteen others or more, page one holds clips 0 to 4 between others 10 to
  // 14, page two holds others 0 to 9, and page three goes on with clip 5. With fewer than ten
  // others, videos move up onto page two.
  return [...list.slice(0, row), ...others.slice(0, row), ...list.slice(row)]
}

/**
 * Each post draws its random place once, before sorting; drawing inside the comparison would give
 * contradictory answers for the same pair. The given list keeps its order.
 */
const shuffled = (posts: Post[]) =>
  posts
    .map(post => ({ post, place: Math.random() }))
    .sort((one, other) => one.place - other.place)
    .map(({ post }) => post)

const channelById = ({ site }: Call, id: unknown) =>
  site.community.channels.find(channel => channel.id === Number(id))

/** Refusals of this call have a code of their own. */
const refuseRecommendation = (msg: string) => ({ code: 400, msg, data: '' })

export const channel: Paths = {
  'vyapi/Channel/config': ({ site }) => {
    const { channel_edit_page_open, channel_first_page_open, recommend_at } = site.configuration
    return ok({
      channel_edit_page_open,
      channel_first_page_open,
      recommend_at,
      channel_first_page_can_jump: 1,
    })
  },
  'vyapi/Channel/recommend': ({ site }) =>
    ok(site.community.channels.filter(({ suggested }) => suggested).map(({ id, title }) => ({ id, title }))),
  'vyapi/Channel/allChannelList': ({ site }) =>
    ok(
      Object.fromEntries(
        site.community.channels
          .filter(({ hidden }) => !hidden)
          .map((channel, index) => [index, channelRecord(channel, index)]),
      ),
    ),
  'vyapi/Channel/showChannelList': call => {
    loggedIn(call)
    return ok(ownChannels(call).map(channelRecord))
  },
  'vyapi/Channel/setMyChannel': call => {
    const { uid } = loggedIn(call)
    // "3,5" becomes [3, 5]. A missing field becomes [NaN], which matches no channel.
    const chosen = String(call.fields.channel_ids).split(',').map(Number)
    // A new member chooses from a few channels, and keeps those that can't be removed.
    const fixed = call.site.community.channels.filter(({ fixed }) => fixed).map(({ id }) => id)
    // Here row is the list of chosen ids, not the page size. Outside registration it replaces the
    // former selection as a whole.
    const row = call.fields.type === 'register' ? [...fixed, ...chosen] : chosen
    // One id that names a channel is enough to pass.
    if (!row.some(id => channelById(call, id))) return refuse('请选择频道')
    channelRows(call.site).set(uid, row)
    return ok({ info: '保存成功' })
  },
  'vyapi/Channel/canRecommendList': call => {
    const { uid, admin, superModerator, channelEditor } = loggedIn(call)
    // Members without one of these roles get an empty list, not a refusal.
    if (!admin && !superModerator && !channelEditor) return ok([])
    return ok(
      call.site.community.channels.flatMap(({ id, title, takes }) =>
        takes
          ? {
              id,
              title,
              is_admin: flag(takes.admins.includes(uid)),
              post_audit: flag(takes.reviewed),
              post_intor: takes.intro,
            }
          : [],
      ),
    )
  },
  'vyapi/Channel/doRecommend': call => {
    const { uid } = loggedIn(call)
    const found = channelById(call, call.fields.channel_id)
    const post = postById(call, call.fields.thread_id)
    if (!found?.takes || !post) return refuseRecommendation('频道或帖子不存在')
    if (found.takes.full) return refuseRecommendation('该频道今天的投稿已满')
    if (found.recommended?.includes(post.id)) return refuseRecommendation('该帖子已经推荐过了')
    // A reviewed channel takes the post at once only from its own admins. Others get the same
    // answer, while the channel's list stays as it was.
    if (!found.takes.reviewed || found.takes.admins.includes(uid))
      found.recommended = [post.id, ...(found.recommended ?? [])]
    return { code: 200, msg: '推荐成功', data: '' }
  },

  'vyapi/Channel/getChannelDataList': call => {
    const { fields } = call
    const found = channelById(call, fields.channel_id)
    if (!found?.carries) return refuse('频道不存在')
    const posts = postsIn(call, found)
    // A missing, zero or unreadable page counts as the first.
    const page = Number(fields.page) || 1
    const records = (some: Post[]) => some.map(post => postRecord(call, post))
    // A refresh leaves out the page and brings only the random posts, which are drawn from the
    // whole list. With 25 posts, has_more is set on pages 1 and 2, since 25 is more than 10 and
    // 20, and not on page 3.
    return ok({
      thread_list: Number(fields.is_refresh) ? [] : records(pageOf(posts, { page, row })),
      rand_thread_list: records(shuffled(posts).slice(0, 6)),
      has_more: flag(posts.length > page * row),
      information_flow_show: found.columns ? 2 : 1,
      video_show_pattern: found.immersive ? 2 : 1,
      video_animated_cover: 1,
      row,
      count: posts.length,
      immersion_show_time: 5,
    })
  },
  'demo/channels': ({ site, fields: { ids } }) => {
    // The ids are compared without conversion, so they must arrive as an array of numbers;
    // anything else changes nothing. Without its hidden mark, a channel appears in allChannelList.
    for (const channel of site.community.channels)
      if (Array.isArray(ids) && ids.includes(channel.id)) {
        delete channel.optional
        delete channel.hidden
      }
    return ok('')
  },

  'vyapi/Channel/getChannelThreadDetail': call => {
    const post = postById(call, call.fields.id)
    if (!post) return refuse('该帖子已被删除')
    // The result is ignored, so checkAccess can keep a post back only by throwing.
    checkAccess(call, post)
    return ok(postRecord(call, post))
  },
}
