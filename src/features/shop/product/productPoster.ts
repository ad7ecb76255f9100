import type { ProductRecord } from '@/api/mall'
import { amountOf } from '@/api/money'
import { cutText } from '@/kit/format'
import { useInit } from '@/store/init'
import type { PosterLayout } from '@/ui/pictures/drawPoster'
import { moneyText } from '@/ui/texts/moneyText'

const width = 610

/** What the poster of goods shows, from the top down. */
export function productPoster(goods: ProductRecord, link: string): PosterLayout {
  const { agent_share_config_logo, agent_share_config_title = '', logo } = useInit().config
  const { store_name = '' } = goods
  const title = cutText(store_name, 20, '...')
  return {
    width,
    rows: [
      {
        height: 112,
        parts: [
          { pictures: [agent_share_config_logo, logo], x: 32, y: 24, width: 64, height: 64, radius: 8 },
          { text: agent_share_config_title, x: 116, y: 38, width: 462, size: 26 },
        ],
      },
      { parts: [{ pictures: [goods.image], x: 0, y: 0, width, height: width }] },
      {
        height: 220,
        parts: [
          { text: title, x: 32, y: 28, width: 360, size: 30, lines: 2, bold: true },
          { text: moneyText(goods.price), x: 32, y: 128, width: 220, size: 36, bold: true, color: '#ff6f2e' },
          {
            text: amountOf(goods.ot_price) ? moneyText(goods.ot_price) : '',
            x: 220,
            y: 138,
            width: 180,
            size: 24,
            color: '#8a8f99',
            struck: true,
          },
          { qr: link, x: 418, y: 28, size: 160 },
        ],
      },
    ],
  }
}
