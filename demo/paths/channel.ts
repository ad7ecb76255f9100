import { type Call, type Paths, flag, ok, pageOf, refuse } from '../call'
import { isListed, postRecord } from '../posts'
import type { Channel, Post } from '../seed'
import { longList } from '../seed/long'

const row = 10

/** The channel's posts, newest first; what stands above its list isn't repeated in it. */
function postsIn(call: Call, { carries = {} }: Channel): Post[] {
  const { community } = call.site
  if (carries.long) return longList(community)
  const { forums, types, photos } = carries
  const everything = !forums && !types && !photos
  return community.posts.filter(
    post =>
      isListed(call, post) &&
      !(everything && post.more?.index_top) &&
      (!forums || post.forums.some(id => forums.includes(id))) &&
      (!types || types.includes(post.type)) &&
      (!photos || post.photos.length || post.type === 6),
  )
}

const shuffled = (posts: Post[]) =>
  posts
    .map(post => ({ post, place: Math.random() }))
    .sort((one, other) => one.place - other.place)
    .map(({ post }) => post)

export const channel: Paths = {
  'vyapi/Channel/getChannelDataList': call => {
    const { site, fields } = call
    const found = site.community.channels.find(({ id }) => id === Number(fields.channel_id))
    if (!found?.carries) return refuse('频道不存在')
    const posts = postsIn(call, found)
    const page = Number(fields.page) || 1
    const records = (some: Post[]) => some.map(post => postRecord(call, post))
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
}
