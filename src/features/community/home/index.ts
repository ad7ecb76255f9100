export { showChannels } from './useHomeIndex'
