import type { Sku, Specifications } from '@/api/mall'
import { isSoldOut } from '@/api/recordRules'

/** The goods with these values, if there are such. */
export const skuOf = ({ productValue = {} }: Specifications, values: string[]): Sku | undefined =>
  Array.isArray(productValue) ? undefined : productValue[values.join()]

/** One value of each group: what was wanted, as far as there is such a thing, else the first. */
export const valuesIn = ({ productAttr = [] }: Specifications, wanted: string[] = []) =>
  productAttr.map(
    ({ attr_value }, place) =>
      (attr_value.find(({ attr }) => String(attr) === wanted[place]) ?? attr_value[0])?.attr ?? '',
  )

export const withValue = (values: string[], group: number, value: string) =>
  values.map((other, place) => (place === group ? value : other))

/** What can be chosen: each value knows whether goods with it and the others that are chosen can be had. */
export const choicesIn = (offer: Specifications, chosen: string[]) =>
  (offer.productAttr ?? []).map(({ attr_name, attr_value }, place) => ({
    name: attr_name,
    values: attr_value.map(({ attr }) => {
      const sku = skuOf(offer, withValue(chosen, place, attr))
      return { name: attr, isChosen: chosen[place] === attr, isThere: !!sku && !isSoldOut(sku.stock) }
    }),
  }))
