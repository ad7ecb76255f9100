export { loadJoined } from './loadCircles'
