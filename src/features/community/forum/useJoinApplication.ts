import { computed } from 'vue'
import { getCircleById } from '@/api/forums'
import { type Id, isOk } from '@/api/reply'
import { onReturn } from '@/kit/page'
import { joinApplications } from '@/store/joinApplications'
import { renewForum } from './useJoining'

/** Forums about which the back end is being asked: a page may show the same one twice. */
const asking = new Set<string>()

/** Whether the member's application to a forum waits there. Each visit asks the back end, as others decide on it. */
export function useJoinApplication(fid: Id | undefined) {
  const isWaiting = computed(() => !!fid && joinApplications.has(fid))

  async function ask() {
    if (!fid || !isWaiting.value || asking.has(String(fid))) return
    asking.add(String(fid))
    const reply = await getCircleById({ id: fid }).finally(() => asking.delete(String(fid)))
    // Accepted or refused; what the answer leaves out stays as it is.
    if (!isOk(reply) || !(Number(reply.data.is_member) < 2)) return
    joinApplications.drop(fid)
    await renewForum(fid)
  }
  void ask()
  onReturn(ask)
  return isWaiting
}
