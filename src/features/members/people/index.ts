export { useMemberCard } from './useMemberCard'
