import { addToForum, type HomeForum } from '@/api/com'
import { type Id, infoOf, isOk, isOn } from '@/api/reply'
import { getFidPower } from '@/api/vyapi'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { push } from '@/kit/navigation'
import { useStore } from '@/store/root'

/** Joining forums and leaving them, from a list. */
export function useForumMembership() {
  const store = useStore()
  const underWay = new Set<Id>()

  const openForum = (fid: Id) => push(toAddress('/packageA/forum-detail/normal', { fid }))

  /** Joins a forum or leaves it, which shows at once. */
  async function toggleMembership(forum: HomeForum) {
    const { id, is_member } = forum
    // A forum that wants a fee or an application tells of it on its own page.
    if (isOn(forum.pay_forum_open) && !isOn(forum.isUser)) return openForum(id)
    if (underWay.has(id)) return
    underWay.add(id)
    if (store.hasLogin) forum.is_member = Number(is_member) ? 0 : 1
    const access = await getFidPower({ fid: id, action: 'audit' }).catch(() => undefined)
    const admits = access && isOk(access) && isOn(access.data.audit)
    const reply = admits && (await addToForum({ id }).catch(() => undefined))
    underWay.delete(id)
    if (!reply || reply.msg === 'error') forum.is_member = is_member
    if (access && !admits) return openForum(id)
    toast(reply ? infoOf(reply) : '网络繁忙')
  }

  return { openForum, toggleMembership }
}
