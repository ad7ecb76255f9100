import { getUserHaveScore } from '@/api/forums'
import { forumAdminScoreLogList } from '@/api/moderation'
import { givePoints, management } from '@/api/posts'
import { isQuestion } from '@/api/recordRules'
import { infoOf, isOk, isOn, isSameId, partOf, reasonOf, type Reply } from '@/api/reply'
import { siteNow } from '@/api/siteClock'
import { toAddress } from '@/kit/address'
import { ask, toast } from '@/kit/dialogs'
import { date } from '@/kit/format'
import { emit } from '@/store/events'
import { push } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { dropWriting, heldUntilRestart, sending } from '@/store/keptWriting'
import { doOnce } from '@/ui/doOnce'
import { withSpinner } from '@/ui/withSpinner'
import { singly } from '@/ui/singly'
import { tryChange } from '@/ui/tryChange'
import { unlessLeft } from '@/ui/unlessLeft'
import { pointsProblem, type PointsReward } from './pointsReward'
import type { Management } from '../listHost'
import type { MenuSheet } from './KyvForumManagement.vue'
import { chosenTop, type TopChoice, type TopPlace } from './topPlaces'
import { postPage, queryAbout } from './useManageActions'

const noReward = (): PointsReward => ({ rows: [], reason: '' })

const refusalOf = (reply: Reply) => infoOf(reply) || '操作失败，请重试'

/** What the administrators of a post's forum do from its menu. */
export function useAdminActions(post: Management['post'], { layer, close, closeSoon }: MenuSheet) {
  const { route, query } = usePage()

  /** What was picked and typed for the post is kept when the sheet closes or the login expires. */
  const topName = `top of ${post().id}`
  const top = heldUntilRestart(topName, (): TopChoice => ({}))
  const rewardName = `reward of ${post().id}`
  const reward = heldUntilRestart(rewardName, noReward)

  /** The chosen place and end. Nothing when one is missing: then the member is told. */
  function readTop() {
    const { place, end } = chosenTop(post(), top)
    if (!place) return void toast('置顶失败,请选择置顶方式')
    if (end === undefined) return void toast('请选择置顶时长')
    return { place, end, fields: { end_time: end, custom: typeof end === 'string' ? 1 : 0 } as const }
  }

  /** The essence and the bold title show at once. */
  function toggle(type: 'essence' | 'light', field: 'is_essence' | 'high_light', word: string) {
    const changed = post()
    const { id } = changed
    return tryChange(`${type} ${id}`, {
      isOn: () => isOn(changed[field]),
      show: on => Object.assign(changed, { [field]: on ? 1 : 0 }),
      call: on => management({ type, is_on: on ? 1 : 0, id }),
      look: undefined,
      words: (_, on) => (on ? `${word}成功` : `取消${word}成功`),
    })
  }

  function showTop({ place, end }: Required<TopChoice>) {
    const until = typeof end === 'string' ? end : date('Y-m-d H:i', siteNow() + end * 86_400_000)
    Object.assign(post(), { [place.field]: 1, [place.until]: until })
    emit('pinned', post())
    emit('postChanged')
  }

  const submitTop = singly(async () => {
    const chosen = readTop()
    if (!chosen) return
    const { place } = chosen
    const { id } = post()
    const fields = { type: place.type, is_on: 1, id, reward: '', reward_explain: '' } as const
    const taken = sending(topName)
    const reply = await withSpinner(management({ ...fields, ...chosen.fields }))
    if (!isOk(reply)) return toast(refusalOf(reply))
    toast(`${place.name}成功`)
    taken()
    showTop(chosen)
    close()
  })

  async function cancelTop({ type, field, ending }: TopPlace) {
    const pinned = post()
    if (!(await ask({ title: '取消置顶', content: ending }))) return
    const reply = await withSpinner(management({ type, is_on: 0, id: pinned.id }))
    if (!isOk(reply)) return toast(refusalOf(reply))
    toast('取消置顶成功')
    Object.assign(pinned, { [field]: 0 })
    emit('postChanged')
    close()
  }

  const openPoints = singly(async (goesWith?: 'top' | 'essence') => {
    if (goesWith === 'top' && !readTop()) return
    const asked = layer.value
    const reply = await unlessLeft(getUserHaveScore({ id: post().fid ?? 0 }))
    if (!reply || layer.value !== asked) return
    if (!isOk(reply)) return toast(reasonOf(reply))
    if (!reply.data.length) return toast('您没有可用的积分额度')
    const typed = new Map(reward.rows.map(({ flag, value }) => [flag, value]))
    reward.rows = reply.data.map(quota => ({ ...quota, value: typed.get(quota.flag) ?? '' }))
    if (goesWith) reward.reason = goesWith === 'top' ? '版主置顶' : '版主加精'
    else if (reward.goesWith) reward.reason = ''
    reward.goesWith = goesWith
    layer.value = 'points'
  })

  const submitPoints = singly(async () => {
    const given = reward.rows.filter(({ value }) => value !== '')
    const problem = given.map(pointsProblem).find(Boolean)
    if (problem) return toast(problem)
    if (!given.length) return toast('请选择积分')
    if (!reward.reason.trim()) return toast('请输入理由说明')

    const chosen = reward.goesWith === 'top' ? readTop() : undefined
    if (reward.goesWith === 'top' && !chosen) return
    const place = chosen?.place
    const { id, fid = 0 } = post()
    const fields = {
      type: place?.type ?? (reward.goesWith === 'essence' ? 'essence' : 'reward'),
      is_on: 1,
      id,
      ...chosen?.fields,
      reward: JSON.stringify(given.map(({ flag, value }) => ({ flag, num: String(value) }))),
      reward_explain: reward.reason,
    } as const
    const taken = [sending(rewardName), ...(chosen ? [sending(topName)] : [])]
    const reply = await withSpinner(
      doOnce(`points for ${id}`, {
        // The log's records may have no ids: their places tell as much.
        traces: () =>
          partOf(forumAdminScoreLogList({ fid, type: fid ? '' : 'all', page: 1, row: 50 }), log =>
            log.filter(({ tid }) => isSameId(tid, id)).map((_, place) => place),
          ),
        send: open => open(givePoints)(fields),
      }),
    )
    if (!reply) return
    if (!isOk(reply)) return toast(refusalOf(reply))
    if (chosen) showTop(chosen)
    if (reward.goesWith === 'essence') Object.assign(post(), { is_essence: 1 })
    toast(place ? `${place.name}成功` : reward.goesWith ? '加精并奖励积分成功' : '奖励积分成功')
    taken.forEach(end => end())
    close()
  })

  async function adminDelete() {
    const content = '删除问题，悬赏奖励将退回提问者钱包'
    if (isQuestion(post()) && !(await ask({ title: '提示', content }))) return
    await push(toAddress('/packageA/post-page/post-delate', queryAbout(post())))
  }

  async function move() {
    const { id } = post()
    const isShown = `/${route}` === postPage && isSameId(query.id, id)
    const redirect = isShown ? toAddress(postPage, { id }) : undefined
    await push(toAddress('/packageE/publish/select-third', { type: 20, id, redirect }))
  }

  return {
    top,
    reward,
    submitTop,
    cancelTop,
    openPoints,
    submitPoints,

    cancelPoints() {
      dropWriting(rewardName)
      close()
    },

    async markEssence() {
      if (await toggle('essence', 'is_essence', '加精')) close()
    },

    actions: {
      top: () => void (layer.value = 'top'),
      async essence() {
        if (!isOn(post().is_essence)) layer.value = 'essence'
        else if (await toggle('essence', 'is_essence', '加精')) closeSoon()
      },
      points: () => openPoints(),
      adminDelete,
      async bold() {
        if (await toggle('light', 'high_light', '加粗')) closeSoon()
      },
      move,
    },
  }
}
