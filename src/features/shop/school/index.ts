export { deliver } from './delivery'
