export { default as LiveRoomList } from './LiveRoomList.vue'
export { useLiveRooms } from './useLiveRooms'
