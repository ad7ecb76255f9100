import type { ForumRecord } from '@/api/records'
import { type Id, isLost, isOk, isOn, isSameId, reasonOf, wordsOf } from '@/api/reply'
import { getForumPower } from '@/api/forumAccess'
import { isNoForumUser } from '@/api/forums'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { back, pageStack, push } from '@/kit/navigation'
import type { Route } from '@/kit/route'
import { sharedRecord } from '@/store/records'
import { unlessLeft } from '@/ui/unlessLeft'
import { singly } from '@/ui/singly'

const homeRoute = 'packageA/forum-detail/normal'
const introductionRoute = 'packageA/forum-detail/index'

/** Opens a page of a forum with `open`, or goes back to it when the member came from there. */
function openPageOf(fid: Id, route: Route, open = push) {
  const below = pageStack.value.at(-2)
  const isBelow = below?.route === route && isSameId(below.query.fid, fid)
  return isBelow ? back() : open(toAddress(`/${route}`, { fid }))
}
export const openForumHome = (fid: Id) => openPageOf(fid, homeRoute)
export const openIntroduction = (fid: Id, open = push) => openPageOf(fid, introductionRoute, open)

/** Opens a forum's home or, for those who may not look in, its introduction. Both show its name at once. */
export const openForum = singly(
  async (forum: ForumRecord) => {
    sharedRecord('forum', forum)
    const found = await unlessLeft(findForumPage(forum))
    if (typeof found === 'string') toast(found)
    else if (found) await found(forum.id)
  },
  ({ id }) => id,
)

/** The page, or why it can't be opened now. */
async function findForumPage({ id: fid, attribute, pay_forum_open, is_member }: ForumRecord) {
  if (Number(is_member)) return openForumHome
  if (isOn(pay_forum_open)) {
    const reply = await isNoForumUser({ fid })
    if (isLost(reply)) return wordsOf(reply)
    return isOk(reply) && Number(reply.data.is_user) ? openForumHome : openIntroduction
  }
  // Anybody may join an open forum: its home has the rest to say.
  if (String(attribute) === '0') return openForumHome
  const reply = await getForumPower({ fid, action: 'browse_power,audit' })
  if (!isOk(reply)) return reasonOf(reply)
  const { audit, browse_power } = reply.data
  const closed = typeof audit === 'object' && String(audit.audit) === '0'
  const hidden = typeof browse_power === 'object' && String(browse_power.browser_power) === '0'
  return closed && hidden ? openIntroduction : openForumHome
}
