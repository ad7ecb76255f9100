/** The page opens with the cursor in this field. It is still sliding in then: nothing may scroll. */
export const vFocus = {
  mounted(on: HTMLElement, { value = true }: { value?: boolean }) {
    const field = on.matches('input, textarea') ? on : on.querySelector<HTMLElement>('input, textarea')
    if (value) field?.focus({ preventScroll: true })
  },
}
