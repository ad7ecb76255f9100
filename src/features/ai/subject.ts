import type { PostRecord } from '@/api/records'
import { isOn } from '@/api/reply'

/** Its text is HTML from an editor; all others are as they were typed. */
export const isArticle = ({ type, is_weibo }: Partial<PostRecord>) => type === 1 && !isOn(is_weibo)

/** Cards may know no more than the summary. */
export const textOf = ({ content, summary }: Partial<PostRecord>) => content || summary || ''
