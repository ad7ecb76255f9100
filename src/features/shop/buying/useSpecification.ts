import { computed, reactive, ref } from 'vue'
import type { ProductDetails } from '@/api/mall'
import { isSoldOut } from '@/api/recordRules'
import type { Numeric } from '@/api/records'
import { keepInQuery } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { choicesIn, skuOf, valuesIn, withValue } from './specification'

/** Nobody buys more of one thing. */
const most = 999

/**
 * Which of the goods the member wants, and how many. The page's address keeps both: a reload and a login find them, and
 * a new answer leaves them as they are.
 */
export function useSpecification(
  offer: () => ProductDetails | undefined,
  /** The most that one member may buy; 0 or nothing: as many as there are. */
  limit: () => Numeric | undefined = () => undefined,
) {
  const page = usePage()
  const wanted = ref(page.query.choice?.split(','))
  const wantedNumber = ref(Number(page.query.number) || 1)

  const values = computed(() => valuesIn(offer() ?? {}, wanted.value))
  const sku = computed(() => skuOf(offer() ?? {}, values.value))
  const choices = computed(() => choicesIn(offer() ?? {}, values.value))
  const stock = computed(() => sku.value?.stock ?? offer()?.storeInfo?.stock)
  const max = computed(() => Math.min(Number(limit()) || most, Number(stock.value) || most))

  return reactive({
    choices,
    /** Missing where nothing can be chosen, or where what is chosen isn't made. */
    sku,
    stock,
    limit: computed(() => Number(limit()) || undefined),
    max,
    /** In words, as orders say it. */
    text: computed(() => sku.value?.suk || values.value.join(' ')),
    /** Of what the member has chosen by themselves. */
    picture: computed(() => (wanted.value ? sku.value?.image : undefined)),
    isMissing: computed(() => choices.value.length > 0 && (!sku.value || isSoldOut(sku.value.stock))),

    choose(group: number, value: string) {
      wanted.value = withValue(values.value, group, value)
      keepInQuery(page, 'choice', wanted.value.join())
    },
    /** Follows the stock of what is chosen, and comes back with it. */
    number: computed(() => Math.min(wantedNumber.value, max.value)),
    want(number: number) {
      wantedNumber.value = number
      keepInQuery(page, 'number', String(number))
    },
  })
}

export type Specification = ReturnType<typeof useSpecification>
