import { shallowRef } from 'vue'
import { type AppVersion, getAppVersion } from '@/api/site'
import { isOk, okReply, type Reply } from '@/api/reply'
import { isIos } from '@/kit/device'
import { compareVersion } from '@/kit/format'
import { getPlatformName, shell } from '@/kit/shell'

export function useAppUpdate() {
  /** The version that the member lacks, if there is one. */
  const newerVersion = shallowRef<AppVersion>()
  return {
    newerVersion,
    async checkAppUpdate(): Promise<Reply> {
      // A browser always has the newest version.
      if (getPlatformName() === 'h5') return okReply('')
      const reply = await getAppVersion({ platform: isIos ? 1 : 2 })
      if (!isOk(reply)) return reply
      const isNewer = compareVersion(reply.data.version || '0', shell.appVersion) === 1
      newerVersion.value = isNewer ? reply.data : undefined
      return reply
    },
  }
}
