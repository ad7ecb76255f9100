import { type Call, type Paths, flag, ok, pageOf, refuse } from '../call'
import { checkAccess, isListed, postById, postRecord } from '../posts'
import type { Channel, Community, Post } from '../seed'
import { longList } from '../seed/long'

const row = 10

/** The channel's posts, newest first; what stands above its list isn't repeated in it. */
function postsIn(call: Call, { carries = {} }: Channel): Post[] {
  const { community } = call.site
  if (carries.long) return longList(community)
  if (carries.clips === 'mixed') return mixed(community)
  const { forums, types, photos } = carries
  const everything = !forums && !types && !photos
  const posts = community.posts.filter(
    post =>
      isListed(call, post) &&
      !(everything && post.more?.index_top) &&
      (!forums || post.forums.some(id => forums.includes(id))) &&
      (!types || types.includes(post.type)) &&
      (!photos || post.photos.length || post.type === 6),
  )
  return carries.clips ? [...posts, ...community.clips] : posts
}

/** Videos and other posts by turns, but not one video on the second page. */
function mixed({ posts, clips }: Community): Post[] {
  const others = posts.filter(
    ({ type, photos, forums }) => (type === 1 && photos.length && forums.length) || type === 4,
  )
  const list = clips.flatMap((clip, index) => [clip, ...others.slice(index + row, index + row + 1)])
  return [...list.slice(0, row), ...others.slice(0, row), ...list.slice(row)]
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
  'vyapi/Channel/getChannelThreadDetail': call => {
    const post = postById(call, call.fields.id)
    if (!post) return refuse('该帖子已被删除')
    checkAccess(call, post)
    return ok(postRecord(call, post))
  },
}
