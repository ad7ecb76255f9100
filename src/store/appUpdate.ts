import { shallowRef } from 'vue'
import { type AppVersion, getAppVersion } from '@/api/commonapi'
import { infoOf, isOk } from '@/api/reply'
import { systemName } from '@/kit/device'
import { compareVersion } from '@/kit/format'
import { getPlatformName, shell } from '@/kit/shell'

async function askForNewer() {
  // A browser always has the newest version.
  if (getPlatformName() === 'h5') return
  const reply = await getAppVersion({ platform: systemName === 'ios' ? 1 : 2 })
  if (!isOk(reply)) throw new Error(infoOf(reply))
  return compareVersion(reply.data.version || '0', shell.appVersion) === 1 ? reply.data : undefined
}

export function useAppUpdate() {
  /** What the update page tells about. */
  const newerVersion = shallowRef<AppVersion>()
  return {
    newerVersion,
    /** Gives the version that the member lacks, if there is one; rejects when the back end doesn't say. */
    checkAppUpdate: async () => (newerVersion.value = await askForNewer()),
  }
}
