export type Direction = 'asc' | 'desc'

/** What a list shows of what is searched for. */
export interface Found {
  word: string
  sort: string
  direction?: Direction
}
