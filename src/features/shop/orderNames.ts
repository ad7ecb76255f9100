/** A line of an order, or of its draft. */
interface NamedLine {
  productInfo: { store_name?: string; name?: string; storeName?: string }
}
export const nameOf = ({ productInfo: { store_name, storeName, name } }: NamedLine) =>
  store_name || storeName || name || ''

/** What an order is called where it is paid. */
export const titleOf = ({ cartInfo: [first, ...more] = [] }: { cartInfo?: NamedLine[] }) =>
  first ? nameOf(first) + (more.length ? '等' : '') : ''
