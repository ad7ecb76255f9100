import { ref, shallowRef } from 'vue'
import {
  type AdSlot,
  getOpenAdv,
  getOpenList,
  getUniAdList,
  type OpenAdvert,
  type TableAdvert,
} from '@/api/adverts'
import { type Flag, isOk } from '@/api/reply'
import { systemName } from '@/kit/device'
import { phoneItem } from '@/kit/storage'

const shownOnce = phoneItem<TableAdvert>('firstOpen')

/** What the site wants members to see first. */
export function useAdverts() {
  /** Shown before the home tab. */
  const openAdv = shallowRef<Partial<OpenAdvert>>({})
  let openAdvAsked: Promise<void> | undefined
  async function askOpenAdv() {
    const reply = await getOpenAdv()
    openAdv.value = (isOk(reply) && reply.data) || {}
  }

  /** Shown over the home tab while `is_show` holds. */
  const homeAdvert = ref<{ data?: TableAdvert; is_show: boolean }>({ is_show: false })
  /** Places for adverts of the phone's own advert service. */
  const uniAdList = shallowRef<AdSlot[]>([])

  return {
    openAdv,
    homeAdvert,
    uniAdList,

    /** Asks once, at the start; resolves when the answer is there. */
    getOpenAdvStore: () => (openAdvAsked ??= askOpenAdv()),

    async getUniAd() {
      const reply = await getUniAdList()
      if (isOk(reply)) uniAdList.value = reply.data.data ?? []
    },

    /** Asks for `homeAdvert`. */
    async getTableOpenAdvStore(options: { is_first?: Flag } = {}) {
      const reply = await getOpenList({ platform: systemName, ...options })
      if (!isOk(reply)) return
      const [advert] = reply.data
      // Some adverts are shown once on a phone.
      const once = advert && Number(advert.show_rate) === 0
      if (once && shownOnce.get()) return
      if (once) shownOnce.set(advert)
      homeAdvert.value = { data: advert, is_show: Boolean(advert) }
    },
  }
}
