import { computed, shallowRef } from 'vue'
import { type Board, rankList } from '@/api/rankings'
import { pageIndex } from '@/api/channels'
import { isOk } from '@/api/reply'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { launched } from '@/store/launched'

type SearchBoard = Extract<Board, { id: 7 }>
const isSearchBoard = (board: Board): board is SearchBoard => Number(board.id) === 7

interface HotWords {
  board?: SearchBoard
  words?: string[]
}

/** What members search for most: the board that ranks it or, on sites without boards, some words. */
export function useHotWords() {
  const copy = keptUntilLogout<HotWords>('hotWords')
  const hot = shallowRef(copy.get() ?? {})
  function take(words: HotWords) {
    hot.value = words
    copy.set(words)
  }

  async function load() {
    await launched
    const ranks = await rankList()
    if (isOk(ranks) && ranks.data.length) return take({ board: ranks.data.find(isSearchBoard) })
    // Its answer got lost: what it said last time is better than words.
    if (!isOk(ranks) && hot.value.board) return
    const index = await pageIndex()
    if (isOk(index)) take({ words: (index.data.hot_search ?? []).map(({ title }) => title) })
  }
  void load()

  return {
    board: computed(() => hot.value.board),
    words: computed(() => hot.value.words ?? []),
    first: computed(() => hot.value.board?.rank_list?.[0] ?? hot.value.words?.[0]),
  }
}
