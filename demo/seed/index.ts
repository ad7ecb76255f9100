import { type Member, members } from './members'

export type { Member }

/** Everything the community holds on its first day; every site gets its own copy. */
export const seedCommunity = () => structuredClone({ members })
