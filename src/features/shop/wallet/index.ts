export { followWithdrawal } from './followWithdrawal'
export { readAmount } from './withdrawal'
