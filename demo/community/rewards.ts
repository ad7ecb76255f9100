import type { Call } from '../call'
import { tell } from '../members/notices'
import type { Post } from '../seed'
import { knownMembers } from '../seed/known'
import { addEntry } from '../shop/money'
import { perSite } from '../site'
import { scores, type Sums } from '../sums'
import { dateTime } from '../time'
import { callPost } from './decisions'

/** Points that somebody who looks after a forum has given to the author of a post there. */
interface Reward {
  post: Post
  by: number
  time: number
  sums: Sums
  /** "10 积分、2 贡献" */
  words: string
  reason: string
}

const onPost = '管理员奖励作者 '

/** All of them, the newest first, with what the posts of the seed tell of rewards. */
export const rewardsOf = perSite(({ community }): Reward[] =>
  community.posts.flatMap(post => {
    const { reward = '' } = post.more ?? {}
    const words = String(reward).replace(onPost, '')
    const time = post.time + 3_600_000
    return words ? { post, by: knownMembers.admin, time, sums: {}, words, reason: '内容优质' } : []
  }),
)

/** What each of them may give in a day. */
const quotas = { score1: 100, score2: 20 }

const dayOf = (time: number) => dateTime(time).slice(0, 10)

/** What the caller may still give today to authors in a forum. Those who look after a circle have nothing to give. */
export function leftToGive({ site, member }: Call, forum: unknown) {
  if (site.forum(forum)?.madeByMember) return []
  const today = rewardsOf(site).filter(
    ({ by, time }) => by === member?.uid && dayOf(time) === dayOf(Date.now()),
  )
  return (['score1', 'score2'] as const).map(flag => ({
    flag,
    name: scores[flag],
    have_num: today.reduce((left, { sums }) => left - (sums[flag] ?? 0), quotas[flag]),
  }))
}

/** Gives the points that the call names to the author of a post, or says why not. */
export function givePoints(call: Call, post: Post) {
  const { site, member, fields } = call
  const asked: { flag: string; num: string }[] = JSON.parse(String(fields.reward || '[]'))
  const author = site.member(post.by)
  if (!member || !author || !asked.length) return
  if (author === member) return '不能奖励自己'
  const given = asked.flatMap(({ flag, num }) => {
    const quota = leftToGive(call, post.forums[0]).find(quota => quota.flag === flag)
    return quota && Number(num) > 0 && Number(num) <= quota.have_num ? { ...quota, num: Number(num) } : []
  })
  if (given.length < asked.length) return '积分额度不足'
  const sums: Sums = Object.fromEntries(given.map(({ flag, num }) => [flag, num]))
  const words = given.map(({ name, num }) => `${num} ${name}`).join('、')
  const reason = String(fields.reward_explain)
  rewardsOf(site).unshift({ post, by: member.uid, time: Date.now(), sums, words, reason })
  addEntry(site, author, sums, { info: '管理员奖励' })
  post.more = { ...post.more, reward: `${onPost}${words}：${reason}` }
  const content = `${callPost(site, post)}获得管理员奖励 ${words}：${reason}`
  tell(site, post.by, { title: '积分奖励', content, route: 'thread', link_id: post.id })
}
