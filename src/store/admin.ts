import { defineStore } from 'pinia'
import { computed, ref } from 'vue'
import type { ProhibitSettings } from '@/api/initConfig'

/** For how long and for what an administrator may mute a member. */
export const useAdmin = defineStore('admin', () => {
  const forbiddenSetting = ref<ProhibitSettings>({})
  return {
    forbiddenSetting,

    /** The last reason is the administrator's own words. */
    getForbiddenSetting: computed(() => ({
      reason: [...(forbiddenSetting.value.reason ?? []), { id: 0, name: '其他原因', sort: 999, status: 1 }],
      time: forbiddenSetting.value.time ?? [],
    })),

    /** The first settings that come are kept until the app restarts. */
    updateForbiddenSetting(settings: ProhibitSettings) {
      const { reason, time } = forbiddenSetting.value
      if (!reason?.length && !time?.length) forbiddenSetting.value = settings
    },
  }
})
