/** A line of an order, or of its draft. */
interface NamedLine {
  productInfo: { store_name?: string; name?: string; storeName?: string }
}
export const lineName = ({ productInfo: { store_name, storeName, name } }: NamedLine) =>
  store_name || storeName || name || ''

/** What an order is called where it is paid. */
export const orderTitle = ({ cartInfo: [first, ...more] = [] }: { cartInfo?: NamedLine[] }) =>
  first ? lineName(first) + (more.length ? '等' : '') : ''
