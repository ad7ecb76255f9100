/*
 * Loads the live rooms as a list, dropping those with `live_status` 107, be it number or text; a
 * missing `room_info` counts as no rooms.
 */
import { partOf } from '@/api/reply'
import { getLiveInfo } from '@/api/live'
import { usePagedList, wholeList } from '@/ui/lists/usePagedList'

export const useLiveRooms = () =>
  usePagedList(
    {
      load: wholeList(() =>
        partOf(getLiveInfo(), ({ room_info: rooms = [] }) =>
          rooms.filter(({ live_status }) => Number(live_status) !== 107),
        ),
      ),
    },
    ({ roomid }) => roomid,
  )
