import type { Board, HotBoard } from '@/api/rankings'
import type { Id } from '@/api/reply'
import { getStaticFilePath } from '@/api/settings'
import { toAddress } from '@/kit/address'
import type { Address } from '@/kit/route'

/** The address of one of the site's pictures for boards. */
export const rankPicture = (file: string) => getStaticFilePath(`ranking/${file}.png`)

export const icons = {
  hash: rankPicture('number-symbol-square-20-filled'),
  search: rankPicture('number-symbol-square-20-filled-search'),
  ribbon: rankPicture('ribbon-star-20-filled'),
  calendar: rankPicture('calendar-24-filled'),
  comment: getStaticFilePath('rank/comment-note-20-filled.png'),
}

/** A title in words, the site's picture of these words, and the icon before them. */
export interface Title {
  words: string
  file: string
  icon?: string
}

/** The titles of boards, by the name of the board's page. */
export const titles = {
  topic: { words: '话题榜', file: 'topic', icon: icons.hash },
  popular: { words: '人气榜', file: 'popularity', icon: icons.ribbon },
  search: { words: '热搜榜', file: 'hot-search', icon: icons.search },
  score: { words: '积分榜', file: 'score', icon: icons.ribbon },
  sign: { words: '签到榜', file: 'sign', icon: icons.calendar },
}

/** The tab of a board, with one title for when it is chosen and one for when it isn't. */
export interface BoardTab {
  id: Id
  name: string
  plain: Title
  chosen: Title
}

/** The boards of the most discussed posts. They share one section, with a tab each. */
const hotTabs: Record<HotBoard['id'], Omit<BoardTab, 'id'>> = {
  1: hotTab('帖子', 'post', 'post-hot-rank-2'),
  2: hotTab('视频', 'video', 'video-hot-rank-2'),
  3: hotTab('动态', 'dynamic', 'dynamic-hot-rank-2'),
  4: hotTab('资讯', 'real-time-info', 'real-time-info-2'),
}
function hotTab(name: string, plain: string, chosen: string) {
  return {
    name,
    plain: { words: name, file: plain },
    chosen: { words: `${name}热评榜`, file: chosen, icon: icons.comment },
  }
}

export const isHot = (board: Board): board is HotBoard => board.id in hotTabs

export const hotTabsOf = (boards: Board[]) => boards.filter(isHot).map(({ id }) => ({ id, ...hotTabs[id] }))

const pages: Partial<Record<Id, keyof typeof titles>> = {
  5: 'topic',
  6: 'popular',
  7: 'search',
  8: 'score',
  9: 'sign',
  10: 'sign',
  11: 'sign',
}

/** The page of the whole board, and its title unless it is in tabs. Nothing for a board that this app doesn't know. */
export function wholeBoard(board: Board): { address: Address; title?: Title } | undefined {
  if (isHot(board)) return { address: toAddress('/packageA/ranking/forum', { type: board.id }) }
  const page = pages[board.id]
  return page && { address: `/packageA/ranking/${page}`, title: titles[page] }
}
