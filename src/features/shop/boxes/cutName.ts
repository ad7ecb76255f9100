/** Cuts a name after ten letters; a Chinese character counts as two. */
export function cutName(name = '', limit = 10) {
  let width = 0
  const kept = [...name].filter(sign => (width += sign > 'ÿ' ? 2 : 1) <= limit)
  return width > limit ? `${kept.join('')}...` : name
}
