import { dropCommonConfig } from '@/api/site'
import { lostReply, okReply } from '@/api/reply'
import { useInit } from '@/store/init'
import { useSignature } from '@/ui/publishing/signature'
import type { Writing } from './writing'

/** Under which name a post goes out. A published one keeps its name, or none. */
export const usePostSignature = (writing: Writing, takesNameless: () => boolean) =>
  useSignature(
    () => ({ chosen: writing.isNameless, mayHide: !!writing.id || takesNameless() }),
    hides => void (writing.isNameless = hides),
    async () => {
      if (writing.id) return okReply({})
      dropCommonConfig()
      return (await useInit().updateInitConfig()) ? okReply({}) : lostReply
    },
  )
