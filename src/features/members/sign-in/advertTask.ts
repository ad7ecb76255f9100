import { isLost, isOk, reasonOf } from '@/api/reply'
import { addWatchAdvLog } from '@/api/adverts'
import { toast } from '@/kit/dialogs'
import { hasAdverts, watchVideo } from '@/kit/otherApps'
import { phoneItem } from '@/kit/storage'
import { withSpinner } from '@/ui/withSpinner'

/** Keeps the slot of a watched video until its report has arrived, so that nobody has to watch another one. */
const seen = phoneItem<string>('seenAdvert')

/** Shows the advert and reports it. True when it counts. */
export async function watchAdvert(slot: string) {
  if (!slot || seen.get() !== slot) {
    const outcome = await watchVideo(slot)
    if (outcome !== 'done') {
      const problem = hasAdverts ? '网络繁忙' : '浏览器中没有视频广告，请在 App 中观看'
      toast(outcome === 'cancelled' ? '播放中途退出' : problem)
      return false
    }
    seen.set(slot)
  }
  const reply = await withSpinner(addWatchAdvLog({ id: slot, type: 'SLOT_ID_WEAPP_REWARD_VIDEO' }))
  // After a lost answer it is reported again the next time, without another video.
  if (!isLost(reply)) seen.remove()
  if (!isOk(reply)) toast(reasonOf(reply))
  return isOk(reply)
}
