import { fieldOf, infoOf, isLost, isOk, isOn, type Reply, type Said, wordsOf } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { useInit } from '@/store/init'

/** A text that was refused. */
interface Refused {
  /** Sends it once more, as it was, with `artificial` 1. */
  handIn: () => Promise<Reply>
  /** The review has begun: the member is done with the text. */
  handedIn: () => void
}

/**
 * Tells the member when the site's automatic check has refused a text or picture; false when a reply says
 * something else. Where the site allows it, a text can be handed in for a review by hand.
 */
export function checkContentViolation(reply: Said | false, refused?: Refused): boolean {
  if (!reply || !isOn(fieldOf(reply, 'is_ai'))) return false
  const reason = infoOf(reply)
  if (refused && isOn(useInit().config.artificial_audit)) void offerReview(reason, refused)
  else {
    const word = fieldOf(reply, 'word')
    void ask({
      title: '内容违规',
      content: `您提交的内容违规，请修改后提交\n原因：${reason}${word ? `“${word}”` : ''}`,
      showCancel: false,
      confirmText: '好的',
    })
  }
  return true
}

/** Tells the member why something was refused: by that check, or in the reply's own words. */
export function tellWhy(reply: Reply, refused?: Refused) {
  if (!checkContentViolation(reply, refused)) toast(wordsOf(reply))
}

async function offerReview(reason: string, { handIn, handedIn }: Refused) {
  const wanted = await ask({
    title: '内容违规',
    content: `检测到您提交的内容违规，请修改后发布，仍要发布可申请人工审核\n违规详情：${reason}`,
    confirmText: '申请人工审核',
  })
  if (!wanted) return
  const reply = await handIn()
  // What is in review isn't listed anywhere: nobody can look whether it has arrived.
  toast(isLost(reply) ? '可能已提交审核，请勿重复提交' : wordsOf(reply))
  if (isOk(reply)) handedIn()
}
