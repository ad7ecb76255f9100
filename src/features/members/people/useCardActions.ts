/*
 * Gives a member's card its actions: sharing, copying the link, reporting, chatting and what
 * follows after a follow. The card comes as a function and is read anew at each action, so a card
 * that loads or changes later is the one acted on. Sharing and copying build their link in the
 * same way, but just the shared one carries the reader's share code.
 */
import { isOn } from '@/api/reply'
import { linkToPage } from '@/api/settings'
import type { CardRecord } from '@/api/members'
import { openChat } from '@/features/members/messages'
import { toAddress } from '@/kit/address'
import { cutText } from '@/kit/format'
import { push } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import type { SharePlace } from '@/kit/shell'
import { useInit } from '@/store/init'
import { useStore } from '@/store/root'
import { isFollowed } from '@/ui/members/useFollow'
import { copyAndTell, shareCounted } from '@/ui/sheets/shareWithApp'

/** What the buttons of a member's card do. */
export function useCardActions(card: () => CardRecord) {
  const page = usePage()
  const store = useStore()
  const init = useInit()

  const linkToCard = (code?: string) =>
    linkToPage(toAddress('/packageA/ucard/ucard', { id: card().user.uid, code }))

  // On their own card readers introduce themselves; on another's they introduce that member.
  function shareTitle() {
    const { website_name } = init.config
    const { nickname } = card().user
    return isOn(card().is_me)
      ? `你好！我是来自${website_name}的${nickname}，请多多指教~`
      : `给你介绍一个新朋友~来自${website_name}的${nickname}，赶紧认识一下Ta吧~`
  }

  return {
    share(place: SharePlace) {
      const { signature, avatar } = card().user
      // A missing signature becomes an empty text, and `||` then falls back to the site's own
      // words; `??` would let the empty text through.
      const desc = cutText(signature ?? '', 30) || init.config.share_content
      const link = linkToCard(store.shareCode)
      return shareCounted(place, { title: shareTitle(), desc, imgUrl: avatar, link })
    },

    copy: () => copyAndTell(linkToCard()),

    report: () => push(toAddress('/packageA/report/report', { type: 'user', to_uid: card().user.uid })),

    chat: () => openChat(card().user),

    /** A certification may ask the reader to follow somebody: then they go back there. */
    followed: () => isFollowed(card().user) && store.returnToCertification('rztj3', page),
  }
}
