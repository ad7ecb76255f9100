import { defineStore } from 'pinia'
import { ref } from 'vue'
import type { UserInfo, UserPower } from '@/api/records'
import { useFontLevel } from './fontLevel'

/** The state that all pages share: the login, what pages hand to each other, the font level. */
export const useStore = defineStore('root', () => ({
  hasLogin: ref(false),
  token: ref(''),
  /** Seconds since the epoch. */
  token_time: ref<number | ''>(''),
  /** Empty for a guest. */
  userInfo: ref<Partial<UserInfo>>({}),
  userPower: ref<UserPower>({}),
  ...useFontLevel(),
}))
