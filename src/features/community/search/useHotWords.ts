import { computed, shallowRef } from 'vue'
import { type Board, rankList } from '@/api/rankings'
import { pageIndex } from '@/api/channels'
import { isOk } from '@/api/reply'
import { keptCopy } from '@/store/keptCopy'
import { launched } from '@/store/launched'

type SearchBoard = Extract<Board, { id: 7 }>
const isSearchBoard = (board: Board): board is SearchBoard => Number(board.id) === 7

/** What members search for most: the board that ranks it or, on sites without boards, some words. */
export function useHotWords() {
  const copy = keptCopy<{ board?: SearchBoard; words?: string[] }>('hotWords')
  const known = copy.get()
  const board = shallowRef(known?.board)
  const words = shallowRef(known?.words ?? [])

  async function load() {
    await launched
    const ranks = await rankList()
    if (isOk(ranks)) {
      board.value = ranks.data.find(isSearchBoard)
      copy.add({ board: board.value })
      if (ranks.data.length) return
    }
    const index = await pageIndex()
    if (!isOk(index)) return
    words.value = (index.data.hot_search ?? []).map(({ title }) => title)
    copy.add({ words: words.value })
  }
  void load()

  return { board, words, first: computed(() => board.value?.rank_list?.[0] ?? words.value[0]) }
}
