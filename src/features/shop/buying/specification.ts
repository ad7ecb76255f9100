import type { Sku, Specifications } from '@/api/mall'
import { isSoldOut } from '@/api/recordRules'

/** The goods with these values, if they exist. */
export const skuOf = ({ productValue = {} }: Specifications, values: string[]): Sku | undefined =>
  Array.isArray(productValue) ? undefined : productValue[values.join()]

/** One value of each group: the wanted one if it exists, else the first. */
export const valuesIn = ({ productAttr = [] }: Specifications, wanted: string[] = []) =>
  productAttr.map(
    ({ attr_value }, place) =>
      (attr_value.find(({ attr }) => String(attr) === wanted[place]) ?? attr_value[0])?.attr ?? '',
  )

export const withValue = (values: string[], group: number, value: string) =>
  values.map((other, place) => (place === group ? value : other))

/** All values by group. `isThere`: together with the other chosen values it can be bought. */
export const choicesIn = (offer: Specifications, chosen: string[]) =>
  (offer.productAttr ?? []).map(({ attr_name, attr_value }, place) => ({
    name: attr_name,
    values: attr_value.map(({ attr }) => {
      const sku = skuOf(offer, withValue(chosen, place, attr))
      return { name: attr, isChosen: chosen[place] === attr, isThere: !!sku && !isSoldOut(sku.stock) }
    }),
  }))
