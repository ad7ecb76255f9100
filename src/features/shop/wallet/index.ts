export { transformTime } from './bills'
export { readAmount } from './withdrawal'
