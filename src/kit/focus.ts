/**
 * Moves the focus into a layer that has opened over the page: members who have the page read out hear of it. Gives a
 * function to call when the layer closes, which brings them back to where they were.
 */
export function moveFocus(layer: HTMLElement) {
  const before = document.activeElement
  const isInside = () => layer.contains(document.activeElement)
  if (!isInside()) layer.focus({ preventScroll: true })
  return () => void (isInside() && before instanceof HTMLElement && before.focus({ preventScroll: true }))
}
