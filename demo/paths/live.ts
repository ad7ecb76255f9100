/*
 * Imitates a platform for live rooms with a fixed list. One path gives all rooms or the replay of
 * one, the other a poster for sharing. Start times are worked out from the clock at each call, so
 * a room keeps its distance from now and the list doesn't age.
 */
import { type Paths, ok, refuse } from '../call'
import { banner, photo, publicFile, type Subject } from '../pictures'
import { seconds } from '../time'

const hour = 3_600_000

interface Room {
  roomid: number
  name: string
  anchor_name: string
  live_status: number
  /** When the room begins, in hours from now. */
  start: number
  /**
   * Chooses the motif of both the cover and the poster.
   */
  subject: Subject
  /**
   * A room without goods is sent with an empty list.
   */
  goods?: [name: string, price: string, picture: Subject][]
}

/** One in every state. The first has more goods than fit beside each other, the last one may not be shared. */
const rooms: Room[] = [
  {
    roomid: 18,
    name: '今晚煲什么：老鸭汤从零开始',
    anchor_name: '陈皮',
    live_status: 101,
    start: -1,
    subject: 'dish',
    goods: [
      ['砂锅 3.5 升', '129.00', 'pot'],
      ['陈皮 十年', '68.00', 'jar'],
      ['酸萝卜 500 克', '19.90', 'pouch'],
    ],
  },
  {
    roomid: 19,
    name: '欧包割口，一刀就够',
    anchor_name: '阿布的面包房',
    live_status: 102,
    start: 26,
    subject: 'bread',
    goods: [['割口刀', '25.00', 'blade']],
  },
  {
    roomid: 17,
    name: '一碗胡辣汤的清晨',
    anchor_name: '西瓜切一半',
    live_status: 103,
    start: -50,
    subject: 'noodles',
  },
  { roomid: 16, name: '彩排，不对外', anchor_name: '陈皮', live_status: 107, start: -70, subject: 'dish' },
  {
    roomid: 15,
    name: '会员专场：去海边捡贝壳，再做成一锅汤，边走边聊',
    anchor_name: '老周爱爬山',
    live_status: 106,
    start: -200,
    subject: 'lake',
  },
]
/**
 * The `roomid` of the room that get_shared_code answers with an error code in place of a poster.
 */
const unshared = 15

/** The live rooms of an outside platform. */
export const live: Paths = {
  'vyapi/weixin/get_live_info': ({ fields }) => {
    // This action shares the path with the room list, so it is handled first. Only room 17 has
    // films, two of them; other ids get an empty list.
    if (fields.action === 'get_replay') {
      const films = Number(fields.room_id) === 17 ? ['long', 'wide'] : []
      return ok({ live_replay: films.map(film => ({ media_url: publicFile(`video/${film}.mp4`) })) })
    }
    return ok({
      room_info: rooms.map(({ start, subject, goods = [], ...room }) => {
        // The last argument follows from the room's id, 20 for room 18. The poster below uses the
        // same sum.
        const picture = photo(subject, 750, 420, room.roomid + 2)
        // Rounds down to a full hour, so repeated calls within the hour agree. At 1000.7 hours on
        // the clock, a start of 26 gives 1026 and one of -1 gives 999.
        return {
          ...room,
          start_time: seconds(Math.floor(Date.now() / hour + start) * hour),
          cover_img: picture,
          share_img: picture,
          goods: goods.map(([name, price, subject]) => ({
            name,
            price,
            cover_img: photo(subject, 300, 300, 20),
            url: 'pages/mix-mall/index/index',
          })),
        }
      }),
    })
  },
  'vyapi/weixin/get_shared_code': ({ fields }) => {
    const room = rooms.find(({ roomid }) => roomid === Number(fields.rommid))
    if (!room) return refuse('直播间不存在')
    // Not a refusal: the call succeeds and the app finds the reason in `errcode`, which is 0 when
    // there is a poster.
    if (room.roomid === unshared) return ok({ errcode: 300023 })
    return ok({ errcode: 0, posterUrl: banner(room.name, room.subject, 750, 1200, room.roomid + 2) })
  },
}
