/** Web views of older phones lack these, and without them nothing would come from the back end. */

AbortSignal.timeout ??= time => {
  const ended = new AbortController()
  setTimeout(() => ended.abort(new DOMException('signal timed out', 'TimeoutError')), time)
  return ended.signal
}

/** Enough for what the app copies: records as they come from the back end. */
window.structuredClone ??= <Value>(value: Value): Value =>
  value === undefined ? value : JSON.parse(JSON.stringify(value))

URL.canParse ??= (address, base) => {
  try {
    return Boolean(new URL(address, base))
  } catch {
    return false
  }
}

Object.hasOwn ??= (object, key) => Object.prototype.hasOwnProperty.call(object, key)

function at<Item>(this: ArrayLike<Item>, place: number) {
  return this[place < 0 ? this.length + place : place]
}
// Not as a plain assignment: loops over the keys of a list would find it.
for (const { prototype } of [Array, String])
  if (!('at' in prototype))
    Object.defineProperty(prototype, 'at', { value: at, configurable: true, writable: true })

/** Lets go of nothing until the app ends. */
class LastingRef<Value extends object> {
  readonly [Symbol.toStringTag] = 'WeakRef'
  constructor(private value: Value) {}
  deref = () => this.value
}
window.WeakRef ??= LastingRef
window.FinalizationRegistry ??= class {
  readonly [Symbol.toStringTag] = 'FinalizationRegistry'
  register() {}
  unregister = () => false
}

/** Keeps taps, the cursor and screen readers away. */
if (!('inert' in HTMLElement.prototype))
  Object.defineProperty(HTMLElement.prototype, 'inert', {
    get(this: HTMLElement) {
      return this.hasAttribute('inert')
    },
    set(this: HTMLElement, isInert: boolean) {
      this.toggleAttribute('inert', isInert)
      this.style.pointerEvents = isInert ? 'none' : ''
      this.ariaHidden = isInert ? 'true' : null
      const { activeElement } = document
      if (isInert && activeElement instanceof HTMLElement && this.contains(activeElement))
        activeElement.blur()
    },
  })
