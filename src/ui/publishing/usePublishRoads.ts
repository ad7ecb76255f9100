import { onBeforeUnmount } from 'vue'
import { toast } from '@/kit/dialogs'
import type { WritingKind } from '@/api/records'
import { type Query, toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import { handOver } from '@/store/opened'
import { useStore } from '@/store/root'
import { askClasses } from './forumClasses'
import { pickPictures, pickVideo } from './pickMedia'
import { editorOf, refusalOf } from './postKinds'
import type { PublishOffer } from './publishTiles'

/** Drops a forum and a topic that were chosen earlier, for an editor that was never opened. */
export function forgetChosen() {
  handOver('chosen forum')
  handOver('selectedTopic')
}

/** Leads from the publish chooser to an editor. When the forum has classes, the member chooses one on the way. */
export function usePublishRoads(offer: PublishOffer, closeSheet: () => void) {
  const store = useStore()
  let closed = false
  onBeforeUnmount(() => (closed = true))

  // Asked as soon as the sheet is there: a browser opens its picker only right after a tap.
  const ask = () => (offer.fid ? askClasses(offer.fid) : async () => false)
  let asked: ReturnType<typeof ask> | undefined = ask()
  /** Undefined when the back end did not answer, or when the member has closed the sheet meanwhile. */
  async function mustChoose() {
    const classes = await (asked ??= ask())()
    // The next tap asks anew: by then the network may be back.
    if (classes === undefined) asked = undefined
    return closed ? undefined : classes
  }

  function openClasses(type: WritingKind, more?: Query) {
    closeSheet()
    forgetChosen()
    const { fid, fname, logo } = offer
    return push(
      toAddress('/packageE/publish/classify', { fid, fname, logo, type, isClassSwitch: 'true', ...more }),
    )
  }

  async function toEditor(kind: WritingKind) {
    const refusal = refusalOf(kind, store.userPower)
    if (refusal) return toast(refusal)
    const classes = await mustChoose()
    if (classes === false) return openEditor(kind)
    if (classes) return openClasses(kind)
  }

  function openEditor(kind: WritingKind) {
    closeSheet()
    const { fid, fname, logo, topic } = offer
    handOver('chosen forum', fid ? { fid, fname, logo } : undefined, kind)
    handOver('selectedTopic', topic)
    return push(editorOf(kind))
  }

  /** To pictures (2) or a video (6), which are picked before the editor opens. */
  async function toMedia(kind: 2 | 6) {
    const [pick, wanted] = kind === 2 ? [pickPictures, 'isType'] : [pickVideo, 'isVideo']
    const classes = await mustChoose()
    if (classes) await openClasses(kind, { [wanted]: 'true' })
    // The picker stays open as long as the member likes: nothing waits for it.
    else if (classes === false) void pick().then(picked => (picked ? openEditor(kind) : undefined))
  }

  return { toEditor, toMedia }
}
