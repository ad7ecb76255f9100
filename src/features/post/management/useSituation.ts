/*
 * Gathers into one computed value what the entries of a post's menu depend on. `post` and `host`
 * are getters, so the value follows when the card's post or its surroundings change. Ranks and
 * site power start empty and are filled by `loadSituation`, after which the computed value renews
 * itself.
 */
import { computed, ref } from 'vue'
import { type ForumRanks, isForumAdmin } from '@/api/com'
import { userComSitePower } from '@/api/common'
import type { PostRecord, SitePower } from '@/api/records'
import { isOk } from '@/api/reply'
import { useAi } from '@/store/ai'
import { useStore } from '@/store/root'
import { delWindowScopeType, isDelWindowExpired, loadDelWindowScope } from '@/ui/publishing/deletionWindow'
import type { Situation } from './manageMenu'

/** What decides about the entries of a post's menu. */
export function useSituation(post: () => PostRecord, host: () => { isHome: boolean; canTranslate: boolean }) {
  const store = useStore()
  const ai = useAi()
  const ranks = ref<ForumRanks>({})
  const sitePower = ref<SitePower>({})

  const situation = computed<Situation>(() => ({
    post: post(),
    uid: store.userInfo.uid,
    ranks: ranks.value,
    power: store.userPower,
    sitePower: sitePower.value,
    isExpired: isDelWindowExpired('thread', post(), post()),
    canTranslate: host().canTranslate && ai.getAiPower('translation'),
    isHome: host().isHome,
  }))

  return {
    situation,

    /** Without an answer the menu offers what everybody may do. */
    async loadSituation() {
      if (!store.hasLogin) return
      // Settled one by one, so a failed request does not cost the others their answers. The third
      // result is not read here; it is only waited for.
      const [rank, power] = await Promise.allSettled([
        isForumAdmin({ fid: post().fid ?? 0 }),
        userComSitePower({ t_type: 1 }),
        loadDelWindowScope(delWindowScopeType(post())),
      ])
      // A refused or failed answer empties the ranks, so those of an earlier load do not linger.
      ranks.value = rank.status === 'fulfilled' && isOk(rank.value) ? rank.value.data : {}
      sitePower.value = power.status === 'fulfilled' && isOk(power.value) ? power.value.data : {}
    },
  }
}
