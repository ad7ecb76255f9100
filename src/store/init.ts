import { defineStore } from 'pinia'
import { computed, reactive, ref } from 'vue'
import { getCommonConfigCached } from '@/api/site'
import type { Numeric } from '@/api/records'
import type { InitConfig, InitConfigAnswer, SentList } from '@/api/initConfig'
import { type Flag, isOk, isOn, lostReply, okReply, type Reply, withUsual } from '@/api/reply'
import { phoneItem } from '@/kit/storage'

/** What the site's operator has set: the JSON text of the answer, and what pages outside the app read of it. */
const keptConfig = phoneItem<string>('common_config')
const outsideLoginOpen = phoneItem<number>('thirdPartyAccessSwitch')
const outsideLoginPage = phoneItem<string>('thirdPartyLoginUrl')
/** Whether names come with the member's organisation, and with their post there. */
export const showsOrganization = phoneItem<Numeric | undefined>('newOrganization')
export const showsPost = phoneItem<Numeric | undefined>('newShowPost')

/** What pages read before the site has answered. */
const defaults: InitConfig = {
  website_name: '',
  website_logo: '',
  logo: '',
  is_logo: true,
  login_page_logo: '',
  shop_phone: '',
  weixin: '',
  url_link_white: [],
  user_popup: 1,
  login_set: {},
  is_invite: 0,
  need_invite: 0,
  code_site: '0',
  channel_first_page_open: 0,
  recommend_at: 0,
  channel_edit_page_open: 0,
  forum_admin_one: '',
  forum_admin_two: '',
  community: { id: 0, forum_name: '版块', user_name: '版主', threshold: 10 },
  forum_num_limit: 100,
  forum_content_limit: 500,
  forum_product_limit: 5,
  weibo_store_limit: '1',
  video_title: '10',
  video_content: '500',
  video_size: '50',
  tencent_video_is_open: true,
  share_title: '',
  share_content: '',
  share_picture: '',
  share_suffix: '',
  pay_set: [],
  token_name: '代币',
  com_thread_pay_score_name: '积分',
  reward_score_type_name: '积分',
  shop: 0,
  prohibit: { reason: [], time: [] },
}

/** A list from which something was taken out may arrive as a record, and an empty one as `false`. */
const listIn = <Item>(sent: SentList<Item> = []) => Object.values(sent)

/**
 * The settings as pages read them. What the operator has emptied is missing in the answer, and gets its usual value.
 * Login methods are found by their sign. The picture of members without one comes in its full size.
 */
const readable = (answer: InitConfigAnswer): InitConfig => ({
  ...withUsual(defaults, answer),
  community: withUsual(defaults.community, answer.community),
  default_avatar: answer.default_avatar?.replace(/\?.*/, ''),
  login_set: Object.fromEntries(listIn(answer.login_set).map(method => [method.sign, method])),
  prohibit: { reason: listIn(answer.prohibit?.reason), time: listIn(answer.prohibit?.time) },
  pay_set: listIn(answer.pay_set),
  user_pay: listIn(answer.user_pay),
  url_link_white: listIn(answer.url_link_white),
})

/** Members publish videos where one of the two services is on. */
export const hasVideos = (config: Pick<InitConfig, 'tencent_video_is_open' | 'ali_video_is_open'>) =>
  isOn(config.tencent_video_is_open) || isOn(config.ali_video_is_open)

/** What the site calls a forum. */
export function useForumWord() {
  const init = useInit()
  return computed(() => init.config.community.forum_name || '版块')
}
/** What the site calls the members in charge of a forum. */
export function useLeaderWord() {
  const init = useInit()
  return computed(() => init.config.community.user_name || '版主')
}

/** What the site's operator has set. */
export const useInit = defineStore('init', () => {
  const config = reactive(readable({ website_name: '' }))
  const isKnown = ref(false)
  let tellKnown = () => {}
  const known = new Promise<void>(resolve => (tellKnown = resolve))
  let shown = ''

  function show(text: string) {
    // Nearly everything is drawn anew with the settings.
    if (text === shown) return
    const fresh = readable(JSON.parse(text) as InitConfigAnswer)
    for (const key of Object.keys(config)) if (!(key in fresh)) Reflect.deleteProperty(config, key)
    Object.assign(config, fresh)
    shown = text
    isKnown.value = true
    tellKnown()
  }

  const stored = keptConfig.get()
  try {
    if (stored) show(stored)
  } catch (error) {
    console.error(error)
  }

  function take(reply: Reply<InitConfigAnswer>) {
    if (!isOk(reply)) return false
    const answer = reply.data
    const text = JSON.stringify(answer)
    show(text)
    keptConfig.set(text)
    outsideLoginOpen.set(Number(answer.website_connect_open ?? 0))
    outsideLoginPage.set(answer.website_connect_login_page ?? '')
    const names = answer.organization_set_data
    if (names) {
      showsOrganization.set(names.organization_show_nickname)
      showsPost.set(names.organization_show_post)
    }
    return true
  }

  const updateInitConfig = async () => take(await getCommonConfigCached(take))

  return {
    /** Always the same object, whose fields change. Until the site has answered, it has those of the last run. */
    config,
    /** Whether there are any settings yet: not on a first start, until the site has answered. */
    isKnown,
    /** Resolves once there are settings, however long that takes. */
    known,
    /** For a step that can't be taken without settings, such as a payment: waits for them, and tells if none come. */
    needed: async (): Promise<Reply<InitConfig>> =>
      isKnown.value || (await updateInitConfig()) ? okReply(config) : lostReply,

    /**
     * Takes over the settings that are held, and newer ones once the site has answered. False when there are none.
     */
    updateInitConfig,

    setUserPopup(flag: Flag) {
      config.user_popup = flag
      // The next start begins with what is stored.
      const stored = keptConfig.get()
      if (stored) keptConfig.set(JSON.stringify({ ...JSON.parse(stored), user_popup: flag }))
    },
  }
})
