import { computed, shallowRef } from 'vue'
import { type Board, rankList } from '@/api/commonapi'
import { pageIndex } from '@/api/common'
import { isOk } from '@/api/reply'
import { useCache } from '@/store/cache'
import { launched } from '@/store/launched'

type SearchBoard = Extract<Board, { id: 7 }>
const isSearchBoard = (board: Board): board is SearchBoard => Number(board.id) === 7
const copy = 'packageASearch'

/** What members search for most: the board that ranks it or, on sites without boards, some words. */
export function useHotWords() {
  const cache = useCache()
  const board = shallowRef(cache.get<{ rankIndexList?: SearchBoard }>(copy)?.rankIndexList)
  const words = shallowRef<string[]>([])

  async function load() {
    await launched
    const ranks = await rankList().catch(() => false as const)
    if (isOk(ranks)) {
      board.value = ranks.data.find(isSearchBoard)
      cache.set({ name: copy, key: 'rankIndexList', value: board.value })
      if (ranks.data.length) return
    }
    const index = await pageIndex().catch(() => false as const)
    if (isOk(index)) words.value = (index.data.hot_search ?? []).map(({ title }) => title)
  }
  void load()

  return { board, words, first: computed(() => board.value?.rank_list[0] ?? words.value[0]) }
}
