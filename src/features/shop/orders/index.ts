export { default as Consignee } from './Consignee.vue'
export { default as FactRows } from './FactRows.vue'
export { default as OrderButtons } from './OrderButtons.vue'
export { default as OrderedGoods } from './OrderedGoods.vue'
export { default as OrderFacts } from './OrderFacts.vue'
export { default as OrderRow } from './OrderRow.vue'
export { default as OrderState } from './OrderState.vue'
export {
  actionsFor,
  isForCode,
  isOnItsWay,
  isReceived,
  isReviewed,
  type OrderAction,
  type ShownOrder,
} from './orderRules'
export { confirmReceipt, followParcel } from './parcels'
export { useOrder } from './useOrder'
export { default as TimeBoxes } from './TimeBoxes.vue'
export { type TimeLeft, useTimeLeft } from './useTimeLeft'
