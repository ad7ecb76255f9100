export { useLoginAttempt } from './useLoginAttempt'
