/** Measures of a goods card; radii run from the top left corner clockwise. */
export interface GoodsCardLayout {
  /** Of the picture. */
  size: { width: string; height?: string }
  /** Of the title. */
  maxH: string
  /** Service tags, and how high their row may grow. */
  showTag: boolean
  maxTagH?: string
  showCate: boolean
  imgR: string
  infoR: string
  /** Before the number of sales. */
  sale_text: string
  price_color?: string
  color?: string
}

/** Picture on the left, or on top. */
export type GoodsCardLayouts = Record<'row' | 'col', GoodsCardLayout>

const defaults: Readonly<GoodsCardLayouts> = {
  row: {
    size: { width: '308rpx', height: '308rpx' },
    maxH: '2.5rem',
    showTag: true,
    maxTagH: '2.5rem',
    showCate: true,
    imgR: '16rpx 0px 0px 16rpx',
    infoR: '0px 16rpx 16rpx 0px',
    sale_text: '已售',
  },
  col: {
    size: { width: '352rpx', height: '352rpx' },
    maxH: '1.125rem',
    showTag: false,
    showCate: false,
    imgR: '16rpx 16rpx 0px 0px',
    infoR: '0px 0px 16rpx 16rpx',
    sale_text: '已售',
  },
}
export const getGoodsCardDefaults = () => defaults

type Overrides = Partial<Record<'row' | 'col', Partial<GoodsCardLayout>>>

/** Lays a kind of goods' own measures over the common ones. */
export const typeConfig = ({ row, col }: GoodsCardLayouts, own: Overrides): GoodsCardLayouts => ({
  row: { ...row, ...own.row },
  col: { ...col, ...own.col },
})
