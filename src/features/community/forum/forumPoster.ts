/*
 * Lays out a forum's poster as data for the drawing code: a header with picture and logo, a row of
 * counts, the summary and, if there is one, the code to scan. Positions count from the top of
 * their own row, so a row can change its height without moving the parts of the others. Within a
 * row, later parts lie over earlier ones, so their order matters.
 */
import type { ShareContent } from '@/api/posts'
import type { ForumRecord } from '@/api/records'
import { useInit } from '@/store/init'
import type { PosterLayout } from '@/ui/pictures/drawPoster'
import { withoutMarkup } from '@/ui/sheets/share'

const width = 610

/** What the poster of a forum shows, from the top down. */
export function forumPoster(forum: ForumRecord, share: ShareContent): PosterLayout {
  // The logo's white tile runs from 184 to 312, 28 below this picture; the row's extra 56 leaves
  // another 28 beneath it.
  const head = { x: 0, y: 0, width, height: 284 }
  // Text that starts at 192 ends at 578, which leaves a margin of 32 on the right.
  const white = { color: '#fff', width: 386 }
  const line = { fill: '#ebedf0', x: 0, width, height: 1 }
  const counts = [
    ['主题', forum.post_count],
    ['成员', forum.member_count ?? forum.follow_count],
    ['精华', forum.essence_count],
  ] as const

  return {
    width,
    rows: [
      {
        height: 284 + 56,
        parts: [
          { fill: '#5b7fb5', ...head },
          { pictures: [share.background, share.share_background], ...head },
          // Keeps white letters readable on any picture.
          { fill: 'rgba(0, 0, 0, 0.4)', ...head },
          { text: useInit().config.website_name, ...white, x: 32, y: 24, size: 24 },
          { fill: '#fff', x: 36, y: 184, width: 128, height: 128, radius: 12 },
          { pictures: [share.logo, forum.logo], x: 40, y: 188, width: 120, height: 120, radius: 8 },
          { text: share.name || forum.name, ...white, x: 192, y: 186, size: 32, bold: true },
          { text: withoutMarkup(forum.title), ...white, x: 192, y: 236, size: 24 },
        ],
      },
      {
        height: 140,
        parts: [
          { ...line, y: 0 },
          { ...line, y: 139 },
          ...counts.flatMap(([label, value], index) => {
            // Cells start at 0, 203 and 406 and fill 609 of the 610. The first gets no divider, as
            // it has no neighbour on its left.
            const cell = { x: index * 203, width: 203, centered: true }
            return [
              { text: String(value ?? 0), ...cell, y: 24, size: 32, bold: true },
              { text: label, ...cell, y: 78, size: 24, color: '#8a8f99' },
              ...(index ? [{ fill: '#ebedf0', x: cell.x, y: 30, width: 1, height: 80 }] : []),
            ]
          }),
        ],
      },
      { parts: [{ text: withoutMarkup(forum.summary), x: 32, y: 32, width: 546, size: 30, lines: 4 }] },
      {
        height: share.sum_code ? 40 + 120 + 36 : 36,
        parts: share.sum_code
          ? [
              { pictures: [share.sum_code], x: 132, y: 40, width: 120, height: 120 },
              { text: '长按识别小程序码', x: 284, y: 62, width: 260, size: 24, color: '#8a8f99' },
              { text: '查看详情', x: 284, y: 102, width: 260, size: 24, color: '#8a8f99' },
            ]
          : [],
      },
    ],
  }
}
