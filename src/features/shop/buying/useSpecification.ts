import { computed, reactive } from 'vue'
import type { ProductDetails } from '@/api/mall'
import { isSoldOut } from '@/api/recordRules'
import type { Numeric } from '@/api/records'
import { useTextInAddress } from '@/ui/inAddress'
import { choicesIn, skuOf, valuesIn, withValue } from './specification'

/** The most pieces that anybody may buy at once. */
const most = 999
/** Stands between the chosen values in the address: any of them may have a comma in it. */
const between = '\n'

/**
 * The specification that the member wants, and how many pieces. The page's address keeps both over a reload and a
 * login, and a new answer of the back end changes neither.
 */
export function useSpecification(
  offer: () => ProductDetails | undefined,
  /** The most that one member may buy; 0 or nothing: as many as there are. */
  limit: () => Numeric | undefined = () => undefined,
) {
  const choice = useTextInAddress('choice')
  const wanted = computed(() => (choice.value ? choice.value.split(between) : undefined))
  const pieces = useTextInAddress('number')
  const wantedNumber = computed(() => Math.max(1, Math.trunc(Number(pieces.value)) || 1))

  const values = computed(() => valuesIn(offer() ?? {}, wanted.value))
  const sku = computed(() => skuOf(offer() ?? {}, values.value))
  const choices = computed(() => choicesIn(offer() ?? {}, values.value))
  const stock = computed(() => sku.value?.stock ?? offer()?.storeInfo?.stock)
  const max = computed(() => Math.min(Number(limit()) || most, Number(stock.value) || most))

  return reactive({
    choices,
    /** Missing when there is nothing to choose, or no goods with the chosen values. */
    sku,
    stock,
    limit: computed(() => Number(limit()) || undefined),
    max,
    /** The chosen values in words, as orders say them. */
    text: computed(() => sku.value?.suk || values.value.join(' ')),
    /** The picture of what the member has chosen; none before they choose. */
    picture: computed(() => (wanted.value ? sku.value?.image : undefined)),
    isMissing: computed(() => choices.value.length > 0 && (!sku.value || isSoldOut(sku.value.stock))),

    choose(group: number, value: string) {
      choice.value = withValue(values.value, group, value).join(between)
    },
    /** How many pieces: what the member wants, or fewer when there aren't as many. */
    number: computed(() => Math.min(wantedNumber.value, max.value)),
    want(number: number) {
      pieces.value = String(number)
    },
  })
}

export type Specification = ReturnType<typeof useSpecification>
