import { computed, ref } from 'vue'
import { type ForumRanks, isForumAdmin } from '@/api/forums'
import { userComSitePower } from '@/api/members'
import type { PostRecord, SitePower } from '@/api/records'
import { isOk } from '@/api/reply'
import { useAi } from '@/store/ai'
import { useStore } from '@/store/root'
import { delWindowScopeType, isDelWindowExpired, loadDelWindowScope } from '@/ui/publishing/deletionWindow'
import type { Situation } from './manageMenu'

/** The latest answers by member and forum. With them the next menu is complete at once. */
const knownRanks = new Map<string, ForumRanks>()

/** What decides about the entries of a post's menu. */
export function useSituation(
  post: () => PostRecord,
  host: () => Pick<Situation, 'isInList' | 'canTranslate' | 'messageForm'>,
) {
  const store = useStore()
  const ai = useAi()
  const place = [store.userInfo.uid, post().fid].join(' ')
  const ranks = ref(knownRanks.get(place))
  const sitePower = ref<SitePower>({})

  const situation = computed<Situation>(() => ({
    post: post(),
    uid: store.userInfo.uid,
    ranks: ranks.value ?? {},
    power: store.userPower,
    sitePower: sitePower.value,
    isExpired: isDelWindowExpired('thread', post(), post()),
    ...host(),
    canTranslate: host().canTranslate && ai.getAiPower('translation'),
  }))

  async function ask() {
    const [rank, power] = await Promise.allSettled([
      isForumAdmin({ fid: post().fid ?? 0 }),
      userComSitePower({ t_type: 1 }),
      loadDelWindowScope(delWindowScopeType(post())),
    ])
    if (rank.status === 'fulfilled' && isOk(rank.value))
      knownRanks.set(place, (ranks.value = rank.value.data))
    if (power.status === 'fulfilled' && isOk(power.value)) sitePower.value = power.value.data
  }

  return {
    situation,

    /** Asks for the member's rights. Without an answer the menu has only what everybody may do. */
    async loadSituation() {
      const isKnown = ranks.value
      const asked = store.hasLogin && ask()
      if (!isKnown) await asked
    },
  }
}
