import { computed } from 'vue'
import { type Board, rankList } from '@/api/rankings'
import { pageIndex } from '@/api/channels'
import { isLost, isOk, lostReply, okReply, type Reply } from '@/api/reply'
import { ifKnown, useQuery } from '@/ui/useQuery'

type SearchBoard = Extract<Board, { id: 7 }>
const isSearchBoard = (board: Board): board is SearchBoard => Number(board.id) === 7

interface HotWords {
  board?: SearchBoard
  words?: string[]
}

/** What members search for most: the board of searches or, on sites without boards, a list of words. */
export function useHotWords() {
  async function load(): Promise<Reply<HotWords>> {
    const ranks = await rankList()
    if (isOk(ranks) && ranks.data.length) return okReply({ board: ranks.data.find(isSearchBoard) })
    // When the answer got lost, the last known board is better than a list of words.
    if (isLost(ranks) && hot.value.board) return lostReply
    const index = await pageIndex()
    if (!isOk(index)) return index
    return okReply({ words: (index.data.hot_search ?? []).map(({ title }) => title) })
  }
  const answer = useQuery(load, { kept: 'hotWords' })
  const hot = computed(() => ifKnown(answer.now, {}))

  return {
    board: computed(() => hot.value.board),
    words: computed(() => hot.value.words ?? []),
    first: computed(() => hot.value.board?.rank_list?.[0] ?? hot.value.words?.[0]),
  }
}
