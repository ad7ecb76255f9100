export type Direction = 'asc' | 'desc'

/** What a list has to find, and how it sorts that. */
export interface SearchTerms {
  word: string
  sort: string
  direction?: Direction
}
