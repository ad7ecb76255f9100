export { tellUncertain } from './tellUncertain'
export { readAmount } from './withdrawal'
