import { type Nothing, post } from './call'
import type { CategoryRecord } from './ebapi'
import type { Numeric } from './records'
import type { Flag, Id } from './reply'

/** A course of the school. */
export interface CourseRecord {
  id: Id
  name: string
  image: string
  /** 0 column, 1 article, 2 audio, 3 video. */
  type?: Numeric
  is_buy?: Flag
  is_free?: Flag
  price?: Numeric
  /** Members who have it. */
  sales?: Numeric
}

/** `is_column`: "0" columns, "1" single lessons. */
export const getCollectList = post<{ is_column: '0' | '1' }, { product: CourseRecord }[]>(
  '/columnapi/column_api/get_collect_list',
)
export const delCollect = post<{ id: Id }>('/columnapi/column_api/delCollect')

export const getTypeColumn = post<Nothing, CategoryRecord[]>('/columnapi/column_api/get_type_column', {
  yes: ({ data }) => Array.isArray(data),
})
