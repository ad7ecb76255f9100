import { answered } from '@/api/api'
import { forumSendClass } from '@/api/com'
import { type Id, isOk } from '@/api/reply'
import { useCache } from '@/store/cache'

/** The class picker shows at once what is known of a forum's classes. */
export const keptClasses = (fid: Id = '') => `classes-${fid}`

/** Whether a forum has classes to choose from; nothing when no answer came. */
export async function hasClasses(fid: Id): Promise<boolean | undefined> {
  const reply = await answered(forumSendClass({ forum_id: fid }))
  if (!reply) return
  if (!isOk(reply) || !reply.data.list?.length) return false
  useCache().set({ name: keptClasses(fid), value: reply.data })
  return true
}
