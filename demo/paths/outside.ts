import { type Paths, loggedIn, ok, refuse } from '../call'
import { seconds } from '../time'
import { photo } from '../pictures'
import { checkAccess, lockedParts, postById } from '../posts'

const hour = 3_600_000

/** What comes from services outside the community: live rooms and the preview of attachments. */
export const outside: Paths = {
  'vyapi/weixin/get_live_info': ({ fields }) => {
    if (fields.action === 'get_replay') return ok({ live_replay: [] })
    const room = (
      roomid: number,
      name: string,
      anchor_name: string,
      live_status: number,
      start: number,
      number: number,
    ) => ({
      roomid,
      name,
      anchor_name,
      live_status,
      start_time: seconds(Date.now() + start * hour),
      cover_img: photo('dish', 750, 420, number),
      share_img: photo('dish', 750, 420, number),
      goods: [],
    })
    return ok({
      room_info: [
        room(18, '今晚煲什么：老鸭汤从零开始', '陈皮', 101, -1, 20),
        room(19, '欧包割口，一刀就够', '阿布的面包房', 102, 26, 21),
        room(17, '一碗胡辣汤的清晨', '西瓜切一半', 103, -50, 22),
      ],
    })
  },

  'commonapi/ali_file/viewFile': call => {
    loggedIn(call)
    const post = postById(call, call.fields.thread_id)
    const file = post?.more?.file?.find(({ id }) => id === Number(call.fields.id))
    if (!post || !file) return refuse('附件不存在')
    checkAccess(call, post)
    if (call.site.configuration.picture_store_place === 'oss')
      return ok({ status: 0, info: '该格式暂不支持预览' })
    return lockedParts(call, post).includes('file') ? refuse('付费后可预览') : ok(file.url)
  },
}
