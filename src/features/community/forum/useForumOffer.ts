import { computed } from 'vue'
import type { ForumRecord } from '@/api/records'
import { isOn } from '@/api/reply'
import { useStore } from '@/store/root'
import type { PublishOffer } from '@/ui/publishing/postKinds'

/** What the member may publish in a forum. */
export function useForumOffer(forum: () => ForumRecord) {
  const store = useStore()
  return computed<PublishOffer>(() => {
    const { id, name, logo, type, is_anonymous } = forum()
    const kinds = String(type ?? '')
      .split(',')
      .map(Number)
    const { send_thread, send_weibo, send_video, sendAnswer } = store.userPower
    return {
      showPublish: kinds.includes(1) && isOn(send_thread),
      showFeed: kinds.includes(2) && isOn(send_weibo),
      showVde: kinds.includes(6) && isOn(send_video),
      showQuestion: kinds.includes(11),
      showProblem: kinds.includes(12) && isOn(sendAnswer),
      noSendType: true,
      fid: String(id),
      fname: name,
      logo,
      isAnonymous: is_anonymous,
    }
  })
}
