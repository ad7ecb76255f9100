import { computed, ref, shallowRef } from 'vue'
import { type Advert, adv, clickCensus, exposureCensus } from '@/api/adv'
import { removeRequestCache } from '@/api/cache'
import { type Id, isOk } from '@/api/reply'
import { systemName } from '@/kit/device'
import { getItem, setItem } from '@/kit/storage'
import { openLink } from '@/store/navigation'
import { useStore } from '@/store/root'

const platform = systemName === 'ios' ? 3 : 4

/** Views of adverts are reported a hundred at a time. */
function countExposure(id: Id) {
  const ids = [...(getItem<Id[]>('adCountInfo') || []), id]
  const full = ids.length >= 100
  setItem('adCountInfo', full ? [] : ids)
  if (full) void exposureCensus({ id: ids.join(',') }).catch(() => {})
}

/** The site's adverts of one position, and who looks at them. */
export function useAdsBanner(type: () => number | undefined) {
  const store = useStore()
  const all = shallowRef<Advert[]>([])
  const adverts = computed(() =>
    all.value.filter(({ platform: on }) => !on || on.map(Number).includes(platform)),
  )
  const current = ref(0)
  /** Adverts of an earlier time keep the place, so that nothing moves when the answer comes. They don't count. */
  let answered = false
  /** The first time on a phone it may turn out that there are none. */
  const isComing = ref(false)

  /** Some positions belong to the phone's own advert service, which a browser doesn't have. */
  const isOwn = computed(() => {
    const slot = store.uniAdList.find(
      ({ ad_slot, ad_type }) =>
        ad_slot === 'SLOT_ID_WEAPP_BANNER' && ad_type.some(served => Number(served) === type()),
    )
    return !Number(slot?.is_show)
  })

  function countCurrent() {
    const advert = adverts.value[current.value]
    if (answered && advert?.id) countExposure(advert.id)
  }

  async function getAdvData() {
    const position = type()
    if (!position) return
    const known = `adverts${position}`
    if (!answered) {
      const kept = getItem<Advert[]>(known)
      all.value = kept || []
      isComing.value = !kept
    }
    const reply = await adv({ type: position }).catch(() => undefined)
    isComing.value = false
    if (!reply || !isOk(reply)) return
    const fresh = Array.isArray(reply.data) ? reply.data : []
    // The same ones go on taking their turns.
    if (JSON.stringify(fresh) !== JSON.stringify(all.value)) all.value = fresh
    setItem(known, fresh)
    if (answered) return
    answered = true
    countCurrent()
  }

  return {
    adverts,
    isComing,
    isOwn,
    current,
    countCurrent,
    getAdvData,

    clearAdvStorage() {
      removeRequestCache('/vyapi/adv/adv', type())
      return getAdvData()
    },

    open({ id, link_url }: Advert) {
      void clickCensus({ id }).catch(() => {})
      return openLink(link_url?.url ?? '')
    },
  }
}
