import type { BoxRecord } from '@/api/boxes'
import type { PosterLayout } from '@/ui/pictures/drawPoster'

/** A poster that invites others to open a box, with a code that leads there. */
export const boxPoster = async (
  { title = '超值盲盒', price, goods = [] }: BoxRecord,
  link: string,
): Promise<PosterLayout> => ({
  width: 610,
  rows: [
    { parts: [{ pictures: goods.map(({ logo }) => logo), x: 0, y: 0, width: 610, height: 610 }] },
    {
      height: 220,
      parts: [
        { fill: '#fff', x: 0, y: 0, width: 610, height: 220 },
        { text: title, x: 32, y: 40, width: 360, size: 32, lines: 2, bold: true },
        { text: `￥${price} 开启盲盒`, x: 32, y: 150, width: 360, size: 28, color: '#f0532d' },
        { qr: link, x: 424, y: 32, size: 154 },
      ],
    },
  ],
})
