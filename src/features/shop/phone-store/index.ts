export { buyOrder, deliverReceipts, restoreBought } from './storePurchase'
