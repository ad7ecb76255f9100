export { thisMonth, transformTime } from './bills'
export { readAmount } from './withdrawal'
