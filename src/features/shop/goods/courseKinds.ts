/** What the school sells, by `type`: a series, or one thing to read, hear or watch. */
export const courseKinds = ['专栏', '图文', '音频', '视频']
