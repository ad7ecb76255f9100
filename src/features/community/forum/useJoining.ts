import type { Ref } from 'vue'
import { getFidPower } from '@/api/forumAccess'
import { addToForum, forumIndex, type JoinAnswer } from '@/api/forums'
import type { HomeForum } from '@/api/posts'
import { isMarked } from '@/api/recordRules'
import type { ForumRecord } from '@/api/records'
import { type Id, infoOf, isLost, isOk, isOn, reasonOf, type Reply, wordsOf } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { wait } from '@/kit/life'
import { stayed } from '@/kit/navigation'
import { useForumWord } from '@/store/init'
import { joinApplications } from '@/store/joinApplications'
import { known, noteMark, sharedRecord } from '@/store/records'
import { useStore } from '@/store/root'
import { alone } from '@/ui/singly'
import { tryChange } from '@/ui/tryChange'
import { unlessLeft } from '@/ui/unlessLeft'
import { openForumHome, openIntroduction } from './openForum'

export const hasJoined = (forum: Pick<ForumRecord, 'is_member'>) => isMarked(forum, 'member')
/** Whether the button that joins also leaves: a tap must not end what was paid for. */
export const mayLeave = (forum: Pick<ForumRecord, 'is_member' | 'pay_forum_open'>) =>
  hasJoined(forum) && !isOn(forum.pay_forum_open)

interface Place {
  /**
   * The page's `<ForumApplication>`, where newcomers apply to a forum. Pages that have none lead to the forum's home,
   * where members join and leave.
   */
  form?: Ref<{ apply: (forum: ForumRecord, answer: JoinAnswer) => unknown } | null>
  /** Opens the page on which a paid forum is bought. */
  buy?: (fid: Id) => unknown
  /** False: members leave without a question. */
  asks?: boolean
}

/** Asks for a forum, and shows it as it is now on every page. */
export async function renewForum(fid: Id) {
  const reply = await forumIndex({ fid })
  if (!isOk(reply)) return
  const { forum } = reply.data
  // A joining that seemed to fail, and so was taken back, may have worked.
  noteMark('forum', forum, 'member', hasJoined(forum))
  sharedRecord('forum', forum)
}

/** The forum that was tapped last: only its application opens, as that doesn't say whose it is. */
let latest: Id | undefined

/** Joining forums and leaving them. It shows at once, on every page that shows the forum. */
export function useJoining({ form, buy = openIntroduction, asks = true }: Place = {}) {
  const store = useStore()
  const forumName = useForumWord()

  /** One call both joins and leaves. So the app asks first whether the back end, too, has the member in or out. */
  async function change(forum: ForumRecord, joins: boolean, isHere: () => boolean) {
    const { id } = forum
    const record = known('forum', id) ?? forum
    const told: { reply?: Reply<JoinAnswer | undefined>; terms?: JoinAnswer; isPaid?: boolean } = {}
    const done = await tryChange(`member of forum ${id}`, {
      isOn: () => !joins,
      show: member => noteMark('forum', record, 'member', member),
      // `call` does, each time.
      look: undefined,
      async call(_, open) {
        const now = await forumIndex({ fid: id })
        if (!isOk(now) || hasJoined(now.data.forum) === joins) return now
        // Records in lists may not say that the forum is a paid one.
        if (!joins && !mayLeave(now.data.forum)) return void (told.isPaid = true)
        const reply = (told.reply = await open(addToForum)({ id }))
        if (!joins || !isOk(reply)) return reply
        // It may have to be applied for. Some sites say so only when they are asked.
        const asked: Reply<{ audit?: unknown } | undefined> =
          reply.data?.audit === undefined ? await getFidPower({ fid: id, action: 'audit' }) : reply
        if (!isOk(asked) || String(asked.data?.audit) !== '0') return reply
        told.terms = { ...reply.data, ...asked.data, audit: 0 }
      },
      words: () => (joins ? infoOf({ ...told.reply }) : '已取消加入'),
    })
    const { terms, reply, isPaid } = told
    if (isPaid) return isHere() && openForumHome(id)
    if (done) joinApplications.drop(id)
    // The back end may have done it all the same.
    if (done || (reply && isLost(reply))) return renewForum(id)
    if (!terms) {
      // The forum has to be paid for: members read that first, and then see where.
      if (!reply || !wordsOf(reply).includes('付费')) return
      await wait(500)
    }
    // Members who have gone on are left in peace, but hear why they aren't in.
    if (!isHere()) return terms && toast(`加入“${forum.name}”需要先提交申请`)
    if (!terms) return buy(id)
    return form ? form.value?.apply(forum, terms) : openForumHome(id)
  }

  async function leave(forum: ForumRecord, isHere: () => boolean) {
    if (!form) {
      const access = await unlessLeft(getFidPower({ fid: forum.id, action: 'audit' }))
      if (!access) return
      if (!isOk(access)) return toast(reasonOf(access))
      if (!isOn(access.data.audit)) return openForumHome(forum.id)
    }
    const content = `确定要退出该${forumName.value}吗？`
    if (!asks || (await ask({ content }))) await change(forum, false, isHere)
  }

  /** Joins or leaves, as the record says. Who is in a paid forum gets to its home. */
  return (forum: HomeForum) =>
    alone(`joining forum ${forum.id}`, async () => {
      const isOnPage = stayed()
      latest = forum.id
      const isHere = () => isOnPage() && latest === forum.id
      const joins = !hasJoined(forum)
      if (joins && isOn(forum.pay_forum_open) && !isOn(forum.isUser)) return buy(forum.id)
      if (!joins && !mayLeave(forum)) return openForumHome(forum.id)
      if (await store.checkLogin()) await (joins ? change(forum, true, isHere) : leave(forum, isHere))
    })
}
