export { openChat } from './openChat'
