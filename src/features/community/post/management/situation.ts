import { computed, reactive } from 'vue'
import { type ForumRanks, isForumAdmin } from '@/api/forums'
import { userComSitePower } from '@/api/members'
import type { SitePower } from '@/api/records'
import { isOk } from '@/api/reply'
import { wait } from '@/kit/life'
import { useAi } from '@/store/ai'
import { useStore } from '@/store/root'
import { delWindowScopeType, isDelWindowExpired, loadDelWindowScope } from '@/ui/publishing/deletionWindow'
import type { Management } from '../listHost'
import type { Situation } from './manageMenu'

interface Rights {
  ranks?: ForumRanks
  sitePower?: SitePower
}
/** The latest answers by member and forum. With them the next menu is complete at once. */
const known = new Map<string, Rights>()

/** What decides about the entries of a post's menu: what is known, and what is asked for as the menu opens. */
export function situationOf(
  post: Management['post'],
  host: Pick<Situation, 'isInList' | 'canTranslate' | 'messageForm'>,
) {
  const store = useStore()
  const place = [store.userInfo.uid, post().fid].join(' ')
  const isKnown = known.has(place)
  const rights = reactive<Rights>({ ...known.get(place) })

  async function ask() {
    const [ranks, sitePower] = await Promise.all([
      isForumAdmin({ fid: post().fid ?? 0 }),
      userComSitePower({ t_type: 1 }),
      loadDelWindowScope(delWindowScopeType(post())),
    ])
    if (isOk(sitePower)) rights.sitePower = sitePower.data
    if (!isOk(ranks)) return
    rights.ranks = ranks.data
    known.set(place, rights)
  }
  const asked = store.hasLogin && ask()

  return {
    situation: computed<Situation>(() => ({
      post: post(),
      uid: store.userInfo.uid,
      ranks: rights.ranks ?? {},
      power: store.userPower,
      sitePower: rights.sitePower ?? {},
      isExpired: isDelWindowExpired('thread', post(), post()),
      ...host,
      canTranslate: host.canTranslate && useAi().getAiPower('translation'),
    })),
    /** Waits a moment for the member's rights. Without them the menu has only what everybody may do. */
    ready: Promise.race([isKnown || asked, wait(300)]).then(() => true),
  }
}
