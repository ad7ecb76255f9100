export { isRefused, untilPaid } from './followPayment'
export { checkBuyer } from './checkBuyer'
export { isEnough, type PayUnit, type Method, needsPassword, opensApp, type PayAppMethod } from './methods'
export { default as MethodList } from './MethodList.vue'
export {
  giveUpEarlier,
  isFreeToOrder,
  isFreeToPay,
  type OrderMaker,
  orderOnce,
  tellNoResult,
} from './orderOnce'
export { default as PasswordSheet } from './PasswordSheet.vue'
export { default as PaymentNotice } from './PaymentNotice.vue'
export { default as PaymentPassword } from './PaymentPassword.vue'
export { default as PaymentStep } from './PaymentStep.vue'
export { payOrder, tellOutcome } from './payOrder'
export { paymentOf } from './orderStates'
export { thingsIn } from './purchaseFacts'
export { renewOrder, shopOrder } from './readOrder'
export { buyOrder, claimPurchases, restoreBought } from './storePurchase'
export { tellPaid, tellShown } from './tellPaid'
export { useBalances } from './useBalances'
export { useOpenPayment } from './useOpenPayment'
