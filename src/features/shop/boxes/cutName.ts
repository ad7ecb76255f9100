/** Ten columns, of which a Chinese character takes two. */
export function cutName(name = '', limit = 10) {
  let width = 0
  const kept = [...name].filter(sign => (width += sign > 'ÿ' ? 2 : 1) <= limit)
  return width > limit ? `${kept.join('')}...` : name
}
