import { onMounted, ref } from 'vue'
import { keepInQuery } from '@/kit/navigation'
import { usePage } from '@/kit/page'

interface Start {
  /** The sheet doesn't open again by itself. */
  waits?: boolean
}

/**
 * A sheet that is opened for one of several purposes. The page's address keeps it: after a login or a reload it opens
 * again.
 */
export function useKeptSheet<Purpose extends string>(
  sheet: () => { open: () => unknown; close?: () => unknown } | null,
  purposes: readonly [Purpose, ...Purpose[]],
  { waits }: Start = {},
) {
  const page = usePage()
  const purpose = ref<Purpose>(purposes[0])

  function open(wanted: Purpose) {
    purpose.value = wanted
    keepInQuery(page, 'sheet', wanted)
    void sheet()?.open()
  }
  const begins = page.query.sheet
  onMounted(() => {
    const wanted = purposes.find(name => name === begins)
    if (wanted && !waits) open(wanted)
  })

  const gone = () => keepInQuery(page, 'sheet', '')
  return {
    purpose,
    open,
    /** Call it when the member has closed the sheet. */
    gone,
    /** Closes the sheet before another page opens, so that "back" doesn't find it open. */
    close() {
      gone()
      return sheet()?.close?.()
    },
  }
}
