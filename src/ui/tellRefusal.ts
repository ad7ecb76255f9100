import { toast } from '@/kit/dialogs'
import { emit } from '@/store/events'

/** Says why something wasn't done. What the page offers may be gone by now, so it loads anew what it shows. */
export function tellRefusal(why: string) {
  toast(why)
  emit('refused')
}
