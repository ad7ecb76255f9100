import { computed, ref, shallowRef } from 'vue'
import { type Advert, adv, clickCensus, exposureCensus } from '@/api/adverts'
import { type Id, isOk } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { isIos } from '@/kit/device'
import type { Route } from '@/kit/route'
import { phoneItem } from '@/kit/storage'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { useStore } from '@/store/root'
import { openLink } from '@/store/wayfinding'

const platform = isIos ? 3 : 4

const seenIds = phoneItem<Id[]>('adCountInfo')
/** Views of adverts are reported a hundred at a time. */
function countExposure(id: Id) {
  const ids = [...(seenIds.get() ?? []), id]
  const full = ids.length >= 100
  seenIds.set(full ? [] : ids)
  if (full) void exposureCensus({ id: ids.join(',') })
}

const areForThisPhone = ({ platform: on }: Advert) => !on || on.map(Number).includes(platform)

/** The adverts of the first position that has any; nothing when no answer came. */
async function askFor(positions: number[]) {
  for (const type of positions) {
    const reply = await adv({ type })
    if (!isOk(reply)) return
    const found = reply.data.filter(areForThisPhone)
    if (found.length) return found
  }
  return []
}

const pages: Partial<Record<number, `/${Route}`>> = {
  1: '/packageA/post-page/post-page',
  2: '/packageB/product/product',
}

function addressOf({ jump_page, jump_id, link_url }: Advert) {
  const page = Number(jump_id) ? pages[Number(jump_page)] : undefined
  return page ? toAddress(page, { id: jump_id }) : (link_url?.url ?? '')
}

/** The site's adverts for one position, or for the first of several that has any. Counts how often they are seen. */
export function useAdsBanner(positions: () => number[]) {
  const store = useStore()
  const adverts = shallowRef<Advert[]>([])
  const current = ref(0)
  /** Until then earlier adverts keep the place, so that nothing moves when the answer comes. They aren't counted. */
  let answered = false
  /** Nobody knows yet whether there are any adverts: the phone asks for the first time. */
  const isComing = ref(false)

  /** Some positions belong to the phone's own advert service, which a browser doesn't have. */
  const isOwn = computed(() => {
    const slot = store.uniAdList.find(
      ({ ad_slot, ad_type }) =>
        ad_slot === 'SLOT_ID_WEAPP_BANNER' && ad_type?.some(served => Number(served) === positions()[0]),
    )
    return !Number(slot?.is_show)
  })

  function countCurrent() {
    const advert = adverts.value[current.value]
    if (answered && advert?.id) countExposure(advert.id)
  }

  async function ask() {
    if (!positions().length) return
    const copy = keptUntilLogout<Advert[]>(`adverts${positions().join('-')}`)
    if (!answered) {
      const kept = copy.get()
      adverts.value = kept || []
      isComing.value = !kept
    }
    const found = await askFor(positions())
    isComing.value = false
    if (!found) return
    // The same ones go on taking their turns.
    if (JSON.stringify(found) !== JSON.stringify(adverts.value)) adverts.value = found
    copy.set(found)
    if (answered) return
    answered = true
    countCurrent()
  }

  let asking: Promise<void> | undefined
  const load = () => (asking ??= ask().finally(() => (asking = undefined)))

  return {
    adverts,
    isComing,
    isOwn,
    current,
    countCurrent,
    load,

    clearAdvStorage() {
      for (const position of positions()) adv.forget({ type: position })
      return load()
    },

    open(advert: Advert) {
      void clickCensus({ id: advert.id })
      return openLink(addressOf(advert))
    },
  }
}
