import { isOk } from '@/api/reply'
import { getLiveInfo, type LiveRoom } from '@/api/live'
import { usePagedList } from '@/ui/lists/usePagedList'

export const useLiveRooms = () =>
  usePagedList<LiveRoom>(
    {
      async load() {
        const reply = await getLiveInfo()
        if (!isOk(reply)) return reply
        const rooms = reply.data.room_info ?? []
        return { items: rooms.filter(({ live_status }) => Number(live_status) !== 107), end: true }
      },
    },
    ({ roomid }) => roomid,
  )
