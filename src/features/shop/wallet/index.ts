export { readAmount } from './withdrawal'
