/** The video was taken from somebody else: the author has to name the source. */
export const taken = 4

/** What an author says about where a video comes from. */
export const declarations = [
  { id: taken, label: '内容为转载' },
  { id: 1, label: '含AI生成内容' },
  { id: 2, label: '含虚构演绎内容' },
  { id: 3, label: '内容含营销信息' },
  { id: 5, label: '个人观点，仅供参考' },
  { id: 6, label: '内容无需标注' },
]
