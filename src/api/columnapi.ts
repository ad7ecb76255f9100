import { type Nothing, post } from './call'
import type { CategoryRecord } from './ebapi'
import type { Id } from './reply'
import type { CourseRecord } from './shopRecords'

/** `is_column`: "0" columns, "1" single lessons. */
export const getCollectList = post<{ is_column: '0' | '1' }, { product: CourseRecord }[]>(
  '/columnapi/column_api/get_collect_list',
)
export const delCollect = post<{ id: Id }>('/columnapi/column_api/delCollect')

export const getTypeColumn = post<Nothing, CategoryRecord[]>('/columnapi/column_api/get_type_column', {
  yes: ({ data }) => Array.isArray(data),
})
