import { isSameId, lostReply, okReply } from '@/api/reply'
import { dropCommonConfig } from '@/api/site'
import { useInit } from '@/store/init'
import { useByline } from '@/ui/publishing/byline'
import type { OpenWriting } from './useWriting'

/** Under which name a post goes out. */
export function usePostByline({ writing, first, takesNameless, askForum }: OpenWriting) {
  /** A published post stays without a name in its forum, whatever that takes by now. */
  const staysHidden = () =>
    !!writing.id && !!first.value.isNameless && isSameId(first.value.forum?.fid, writing.forum.fid)
  return useByline(
    // Whoever shows their name needn't wait for what the forum says.
    () => ({
      chosen: writing.isNameless,
      mayHide: staysHidden() || !!takesNameless.value,
      isOthers: writing.isOthers,
    }),
    hides => void (writing.isNameless = hides),
    async () => {
      if (staysHidden()) return okReply({})
      dropCommonConfig()
      return (await useInit().updateInitConfig()) ? askForum() : lostReply
    },
  )
}
