import { type Component, nextTick, shallowRef, useTemplateRef } from 'vue'
import { toast } from '@/kit/dialogs'
import type { CardSheets } from './listHost'

/** Draw `PostSheets` with the reference "postSheets" once it is there: its code loads when a sheet is first opened. */
export function usePostSheets() {
  const PostSheets = shallowRef<Component>()
  const drawn = useTemplateRef<CardSheets>('postSheets')
  return {
    PostSheets,
    async sheets() {
      try {
        PostSheets.value ??= (await import('./PostSheets.vue')).default
      } catch {
        toast('网络繁忙')
      }
      await nextTick()
      return drawn.value
    },
  }
}
