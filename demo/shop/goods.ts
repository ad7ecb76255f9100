/*
 * Keeps each site's own copy of the goods and turns them into the records that the app reads.
 * Lookups hand out the live objects of that copy, so a change to stock shows in the next record,
 * while `priceOf` for order lines reads the seed instead. A choice is found either by its values
 * or by a `unique` that is computed anew each time. Old and member prices are set for the goods as
 * a whole, and their distance from the base price is carried over to each choice: with a price of
 * 50 and 45 for members, a choice at 60 costs members 55.
 */
import type { ProductRecord, Sku, SpecificationGroup } from '@/api/mall'
import { flag } from '../call'
import { belongingsOf } from '../members/belongings'
import type { Viewer } from '../members/people'
import { icon, photo } from '../pictures'
import { type Choice, type Goods, goods, goodsPhoto, goodsRecord, services } from '../seed/goods'
import { pointsGoods } from '../seed/pointsGoods'
import { perSite, type Site } from '../site'
import { planRecord, yuan } from '../sums'

/** The mall's goods, whose stock goes down as they are sold. */
export const goodsOf = perSite(() => structuredClone(goods))

/**
 * Ids from calls may be strings, hence `Number`; a missing one becomes NaN and finds nothing.
 */
export const goodsById = (site: Site, id: unknown) => goodsOf(site).find(item => item.id === Number(id))

/**
 * Cloned per site, so that changes reach neither the seed nor another site.
 */
const pointsGoodsOf = perSite(() => structuredClone(pointsGoods))

export const pointsGoodsById = (site: Site, id: unknown) =>
  pointsGoodsOf(site).find(item => item.id === Number(id))

/**
 * An array of values is joined with commas by `String`, so `['S', 'red']` finds the choice
 * `S,red`. Goods without choices give undefined.
 */
export const choiceOf = ({ choices }: Goods, values: unknown) =>
  choices.find(choice => choice.values === String(values))

/**
 * The same goods and values give the same text, so `choiceNamed` can compare without storing
 * anything. Goods 7 with the value `S` give `372053`; longer texts are cut to 24 hex digits, which
 * is 12 bytes.
 */
const uniqueOf = ({ id }: Goods, { values }: Choice) =>
  Buffer.from(`${id} ${values}`).toString('hex').slice(0, 24)

/** The choice that the app names by its `unique`. */
export const choiceNamed = (item: Goods, unique: unknown) =>
  item.choices.find(choice => uniqueOf(item, choice) === unique)

/** Notes in the member's history that they have looked at these goods. */
export function look({ site, member }: Viewer, item: Goods) {
  // Guests have no belongings to write to.
  if (!member) return
  const own = belongingsOf(site, member)
  // Dropping the earlier visit keeps these goods in the history once, at the top with a new id and
  // time.
  const others = own.viewedGoods.filter(({ goods }) => goods !== item.id)
  own.viewedGoods = [{ id: site.newId(), goods: item.id, time: Date.now() }, ...others]
}

/** Goods as their own page shows them. */
export function productRecord({ site, member }: Viewer, item: Goods): ProductRecord {
  // Further pictures are the same subject with a shifted number: from 100, the slider shows 100,
  // 140 and 180, and the description ends with 140.
  const [subject, number] = item.photo
  return {
    ...goodsRecord(item),
    slider_image: [0, 40, 80].map(more => photo(subject, 1125, 1125, number + more)),
    services: services
      .filter(({ id }) => item.services.includes(id))
      .map(service => ({ ...service, icon: icon('fluent--checkmark-circle-24-filled.png') })),
    price_project: { item: item.plans.map(planRecord) },
    fsales: item.sold,
    browse: item.sold * 3 + 17,
    give_integral: item.gives ? yuan(item.gives) : '',
    seller_back: item.commission ?? 0,
    show_seller: flag(item.commission),
    userCollect: flag(member && belongingsOf(site, member).collectedGoods.has(item.id)),
    description: `<p>${item.name}。</p><p><img src="${goodsPhoto(item, 1000)}"></p><p>实物拍摄，屏幕不同，颜色会有一点差别。</p><p><img src="${photo(subject, 1000, 700, number + 40)}"></p>`,
  }
}

/**
 * Each value gets an object of its own, so `S` becomes `{ attr: 'S' }`; goods without attributes
 * give an empty list.
 */
export const attributesOf = ({ attributes }: Goods): SpecificationGroup[] =>
  attributes.map(({ name, values }) => ({ attr_name: name, attr_value: values.map(attr => ({ attr })) }))

/** What a choice costs members with a paid membership. */
export const memberPriceOf = ({ price, forMembers = price }: Goods, choice: Choice) =>
  choice.price + forMembers - price

/** The name of a choice. */
export const choiceName = ({ values }: Choice) => values.replaceAll(',', ' ')

/** The choices of goods, by their values. */
export const skusOf = (item: Goods): Record<string, Sku> =>
  Object.fromEntries(
    item.choices.map(choice => [
      choice.values,
      {
        suk: choiceName(choice),
        unique: uniqueOf(item, choice),
        price: yuan(choice.price),
        old_price: item.was ? yuan(choice.price + item.was - item.price) : '',
        member_price: yuan(memberPriceOf(item, choice)),
        stock: choice.stock,
        image: photo(item.photo[0], 600, 600, choice.photo),
        strip_num: item.commission ?? 0,
      },
    ]),
  )
