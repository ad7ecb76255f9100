/*
 * Picks the picture for shared pages, and lists and switches the members someone has blocked.
 */
import { loggedIn, ok, type Paths, refuse } from '../call'
import { photo } from '../pictures'

export const sharing: Paths = {
  'vyapi/com/getShareContent': ({ fields }) =>
    ok({
      share_background: photo(fields.type === 'forum' ? 'forest' : 'lake', 1220, 616, 4),
      sum_code: '',
    }),

  'vyapi/common/Blacklist': call => ok([...call.site.blockedBy(loggedIn(call).uid)].map(uid => ({ uid }))),
  'vyapi/common/doBlack': call => {
    const { uid } = loggedIn(call)
    const other = call.site.member(call.fields.uid)
    if (!other || other.uid === uid) return refuse('用户不存在')
    const blocked = call.site.blockedBy(uid)
    // `delete` tells whether the member was in the set, so one call blocks and the next one
    // unblocks.
    if (!blocked.delete(other.uid)) blocked.add(other.uid)
    return ok({ info: '操作成功' })
  },
}
