/** What the site sells lies in three shops. Back end and addresses call their orders and their goods by other words. */
export const shops = {
  mall: { orders: 'shop', goods: 'product' },
  school: { orders: 'book', goods: 'knowledge' },
  points: { orders: 'points', goods: 'points' },
} as const
export type ShopName = keyof typeof shops
/** The shops where members pay with money. */
export type MoneyShop = Exclude<ShopName, 'points'>

/** Finds the shop by the word for it in an address that serves both. */
export const moneyShopNamed = (word?: string): MoneyShop =>
  word === shops.school.orders || word === shops.school.goods ? 'school' : 'mall'
