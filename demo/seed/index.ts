/** A member as the community shows them. Who they log in as stands in `demo/accounts.ts`. */
export interface Member {
  uid: number
  nickname: string
  [field: string]: unknown
}

export interface Community {
  members: Member[]
}

/** A community of its own at every call. */
export function seedCommunity(): Community {
  return {
    members: [
      { uid: 1, nickname: '林小满' },
      { uid: 2, nickname: '周予安' },
    ],
  }
}
