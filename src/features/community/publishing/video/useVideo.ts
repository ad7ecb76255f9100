import { onBeforeUnmount, ref } from 'vue'
import { createSignature } from '@/api/files'
import { infoOf, isOk, lostReply, okReply } from '@/api/reply'
import { uploadVideo } from '@/kit/cloudVideo'
import { ask, toast } from '@/kit/dialogs'
import type { PickedVideo } from '@/kit/media'
import { takeHanded } from '@/store/opened'
import { chooseFittingVideo } from '@/ui/publishing/pickMedia'
import { useSending } from '../useSending'
import { useOpenWriting } from '../useWriting'

/** Sends a video to the cloud, if the site allows it. */
async function store(file: string, options: Omit<Parameters<typeof uploadVideo>[1], 'getSignature'>) {
  let refusal = lostReply
  async function getSignature() {
    const reply = await createSignature()
    if (isOk(reply)) return reply.data.signature
    refusal = reply
    throw new Error(infoOf(reply))
  }
  return uploadVideo(file, { ...options, getSignature }).then(okReply, () => refusal)
}

/** The video of a writing: it goes to the video cloud while the member goes on writing. */
export function useVideo() {
  const { writing } = useOpenWriting()
  const sendPart = useSending()
  /** The address that plays. A picked file plays at once, and doesn't stop when it has been sent. */
  const source = ref(writing.video?.local ?? writing.video?.url)
  let underWay = new AbortController()
  onBeforeUnmount(() => underWay.abort())

  async function send() {
    const { video } = writing
    if (!video?.local) return
    underWay = new AbortController()
    const { signal } = underWay
    const hasArrived = await sendPart(
      video,
      (file, onProgress) => store(file, { onProgress, signal }),
      // The member may have chosen a cover meanwhile.
      ({ fileId, video: film, cover }) => ({
        id: fileId,
        url: film?.url ?? '',
        cover: video.cover || cover?.url || '',
      }),
    )
    if (hasArrived) toast('上传成功')
  }

  function take({ tempFilePath: local, duration }: PickedVideo) {
    writing.video = { id: '', url: '', cover: '', time: Math.round(duration), local }
    source.value = local
    void send()
  }

  // A video picked before the editor opened, or one that hadn't arrived when it was closed.
  const picked = takeHanded('picked video')
  if (picked) take(picked)
  else void send()

  async function pick() {
    const picked = await chooseFittingVideo()
    if (picked) take(picked)
  }

  async function remove() {
    if (!(await ask({ content: '确定要删除这个视频吗？' })) || !writing.video) return
    underWay.abort()
    writing.video.local = undefined
    writing.video = undefined
    source.value = undefined
  }

  return { source, pick, send, remove }
}
