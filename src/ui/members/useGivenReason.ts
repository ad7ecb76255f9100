import { computed, onBeforeUnmount } from 'vue'
import { answered } from '@/api/api'
import { type Id, infoOf, isOk, type Reply } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { topPage } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { useKeptWriting } from '@/store/keptWriting'
import { singly } from '@/ui/singly'

export interface Given {
  reason?: Id
  text: string
}

/** A reason, kept until the back end has taken it. Then the page leaves. */
export function useGivenReason(
  about: string,
  send: (given: Given) => Promise<Reply> | undefined,
  leave: () => unknown,
) {
  const page = usePage()
  const name = `${page.route}-${about}`
  const { writing, open, drop } = useKeptWriting<Given>()
  open(name, { text: '' })
  const given = computed(() => writing.value ?? { text: '' })

  let timer: ReturnType<typeof setTimeout> | undefined
  let isTaken = false
  onBeforeUnmount(() => {
    clearTimeout(timer)
    if (isTaken) drop(name)
  })

  return {
    given,
    submit: singly(async () => {
      const call = send(given.value)
      const reply = call && (await answered(call))
      if (!reply) return
      toast(infoOf(reply))
      if (!isOk(reply)) return
      isTaken = true
      // The text wants to be read. Until then another tap is none.
      await new Promise(resolve => (timer = setTimeout(resolve, 1000)))
      if (topPage.value === page) await leave()
    }),
  }
}
