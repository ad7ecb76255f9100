export { transformTime } from './bills'
export { followWithdrawal } from './followWithdrawal'
export { readAmount } from './withdrawal'
