/** The filters of the activity centre, by the field that is sent. The first option of each means no filter. */
export const filters = {
  price: {
    name: '费用',
    options: [
      { value: '', title: '全部' },
      { value: 'pay', title: '付费' },
      { value: 'free', title: '免费' },
    ],
  },
  type: {
    name: '形式',
    options: [
      { value: '-1', title: '全部' },
      { value: '0', title: '线上' },
      { value: '1', title: '线下' },
    ],
  },
  order_type: {
    name: '排序',
    options: [
      { value: '', title: '综合排序' },
      { value: 'time', title: '最新发布' },
      { value: 'view', title: '最热点击' },
      { value: 'enroll', title: '最多参与' },
    ],
  },
}

export const unfiltered = { cate_id: '0', price: '', type: '-1', order_type: '' }
export type Filters = typeof unfiltered
export const filterNames = ['cate_id', 'price', 'type', 'order_type'] as const
