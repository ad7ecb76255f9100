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
  const known = cache.get<{ rankIndexList?: SearchBoard; hotSearchTags?: string[] }>(copy)
  const keep = (key: string, value: unknown) => cache.set({ name: copy, key, value })
  // Earlier versions kept an empty list where there was no board.
  const board = shallowRef([known?.rankIndexList].flat()[0])
  const words = shallowRef(known?.hotSearchTags ?? [])

  async function load() {
    await launched
    const ranks = await rankList()
    if (isOk(ranks)) {
      board.value = ranks.data.find(isSearchBoard)
      keep('rankIndexList', board.value)
      if (ranks.data.length) return
    }
    const index = await pageIndex()
    if (!isOk(index)) return
    words.value = (index.data.hot_search ?? []).map(({ title }) => title)
    keep('hotSearchTags', words.value)
  }
  void load()

  return { board, words, first: computed(() => board.value?.rank_list[0] ?? words.value[0]) }
}
