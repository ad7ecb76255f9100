/** Wobbles the icon of a like button once, while it grows by a part of its size. */
export function shakeAnimation(icon: Element, growth: number) {
  for (const wobble of icon.getAnimations()) wobble.cancel()
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) return
  const steps = Array.from({ length: 21 }, (_, step) => {
    const turn = (step / 20) * 2 * Math.PI
    const scale = 1 + (growth / 2) * (1 - Math.cos(turn))
    return { transform: `rotate(${-15 * Math.sin(turn)}deg) scale(${scale})` }
  })
  icon.animate(steps, 800)
}
