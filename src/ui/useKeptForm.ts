import { computed, onBeforeUnmount } from 'vue'
import { infoOf, isOk, type Reply } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { usePage } from '@/kit/page'
import { useKeptWriting } from '@/store/keptWriting'
import { answered } from '@/ui/answered'
import { singly } from './singly'
import { useGoingOn } from './useGoingOn'

interface Sending<Form> {
  /** Nothing is sent when something is missing; the member has been told what. */
  send: (form: Form) => Promise<Reply | undefined> | undefined
  /** Once it was taken. */
  leave: () => unknown
  /** In place of the back end's own words. */
  told?: string
}

/** A form, kept until the back end has taken it. Then the page leaves. */
export function useKeptForm<Form extends object>(
  about: string,
  empty: Form,
  { send, leave, told }: Sending<Form>,
) {
  const name = `${usePage().route}-${about}`
  const { writing, open, drop } = useKeptWriting<Form>()
  open(name, empty)
  const form = computed(() => writing.value ?? empty)
  const goOn = useGoingOn()

  let timer: ReturnType<typeof setTimeout> | undefined
  let isTaken = false
  onBeforeUnmount(() => {
    clearTimeout(timer)
    if (isTaken) drop(name)
  })

  return {
    form,
    submit: singly(async () => {
      const call = send(form.value)
      const reply = call && (await answered(call))
      if (!reply) return
      toast((isOk(reply) && told) || infoOf(reply))
      if (!isOk(reply)) return
      isTaken = true
      // The text wants to be read. Until then another tap is none.
      await new Promise(resolve => (timer = setTimeout(resolve, 1000)))
      goOn(leave)
    }),
  }
}
