import { type Limits, post } from './call'
import type { Id } from './reply'

// The points mall

export const shopColumnList = post<Limits>('/shopapi/shop_api/shop_column_list', {
  yes: 'not-error',
  defaults: { page: 1, limit: 20 },
})
export const getShopColumnList = post<Limits & { id: Id }>('/shopapi/shop_api/get_shop_column_list', {
  defaults: { page: 1, limit: 20 },
})
export const shopDetails = post<{ id: Id }>('/shopapi/shop_api/details', { yes: 'either' })
