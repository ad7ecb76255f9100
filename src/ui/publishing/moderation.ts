import { postAdd, sendThread } from '@/api/com'
import { type Answer, type Id, infoOf, isOk, isOn } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { ask, toast } from '@/kit/dialogs'
import { redirect, topPage } from '@/kit/navigation'
import { useInit } from '@/store/init'

/** What was refused, as it was sent. */
type Sent =
  | { post: Parameters<typeof sendThread>[0] }
  | {
      comment: Parameters<typeof postAdd>[0]
      /** The review has begun: the member is done with the text. */
      handedIn: () => void
    }

/**
 * Tells the member when the site's automatic check has refused a text or picture; false when a reply says
 * something else. Where the site allows it, what was `sent` can be handed in for a review by hand.
 */
export function checkContentViolation(reply: Answer, sent?: Sent): boolean {
  const data = reply && reply.data
  if (!data || typeof data !== 'object' || !('is_ai' in data) || !isOn(data.is_ai)) return false
  const reason = infoOf(reply)
  if (sent && isOn(useInit().config.artificial_audit)) void offerReview(reason, sent)
  else {
    const word = 'word' in data && data.word ? `“${data.word}”` : ''
    void ask({
      title: '内容违规',
      content: `您提交的内容违规，请修改后提交\n原因：${reason}${word}`,
      showCancel: false,
      confirmText: '好的',
    })
  }
  return true
}

async function offerReview(reason: string, sent: Sent) {
  const wanted = await ask({
    title: '内容违规',
    content: `检测到您提交的内容违规，请修改后发布，仍要发布可申请人工审核\n违规详情：${reason}`,
    confirmText: '申请人工审核',
  })
  if (!wanted) return
  const editor = topPage.value
  try {
    const reply =
      'post' in sent
        ? await sendThread({ ...sent.post, artificial: 1 })
        : await postAdd({ ...sent.comment, artificial: 1 })
    toast(infoOf(reply))
    if (!isOk(reply)) return
    if ('post' in sent) setTimeout(() => topPage.value === editor && leave(sent.post.fid), 1000)
    else sent.handedIn()
  } catch {
    toast('网络繁忙')
  }
}

const leave = (forum: Id | undefined) =>
  redirect(
    forum
      ? toAddress('/packageA/forum-detail/normal', { fid: forum })
      : toAddress('/packageA/ucard/ucard', { forumType: 1 }),
  )
