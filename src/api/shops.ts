/** What the site sells lies in three shops. Back end and addresses call their orders and their goods by other words. */
export const shops = {
  mall: { orders: 'shop', goods: 'product' },
  school: { orders: 'book', goods: 'knowledge' },
  points: { orders: 'points', goods: 'points' },
} as const
export type ShopName = keyof typeof shops
/** Those that are paid with money. */
export type MoneyShop = Exclude<ShopName, 'points'>

/** For an address that serves both and names the shop in a word. */
export const moneyShopNamed = (word?: string): MoneyShop =>
  word === shops.school.orders || word === shops.school.goods ? 'school' : 'mall'
