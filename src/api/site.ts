import { get, list, type Nothing, okList, post, type Rows, stored } from './call'
import type { InitConfigAnswer } from './initConfig'
import type { Named, Numeric } from './records'
import { type Id, isOk, type Reply } from './reply'

export const faqList = post<Rows, { id: Id; title: string }[]>('vyapi/user/faq_list', okList)
/** `desc`: HTML. */
export const faq = post<{ id: Id }, { title: string; desc: string }>('vyapi/user/faq', { yes: 'ok' })
export const oneAgreementData = post<{ id: Id }, { id: Id; name?: string; content?: string }>(
  '/vyapi/common/one_agreement_data',
)
const getCommonConfig = get<Nothing, InitConfigAnswer>('/commonapi/system/get_common_config', {
  request: { forAll: true },
})
let held: { reply: Reply<InitConfigAnswer>; time: number } | undefined
let underWay: Promise<Reply<InitConfigAnswer>> | undefined
function refreshCommonConfig() {
  if (underWay) return underWay
  const call = getCommonConfig()
    .then(reply => {
      if (isOk(reply) && call === underWay) held = { reply, time: Date.now() }
      return reply
    })
    .finally(() => call === underWay && (underWay = undefined))
  return (underWay = call)
}
/**
 * The site's settings. What is held is given at once, and asked for again when it is older than half a minute:
 * `renewed` hears what came. Each caller has a copy of its own.
 */
export async function getCommonConfigCached(renewed: (reply: Reply<InitConfigAnswer>) => void = () => {}) {
  if (!held) return structuredClone(await refreshCommonConfig())
  if (Date.now() - held.time >= 30_000) void refreshCommonConfig().then(renewed)
  return structuredClone(held.reply)
}
/** Call it when the member has changed a setting of their own: an answer on its way may not know of it yet. */
export function dropCommonConfig() {
  held = undefined
  underWay = undefined
}
/** The first is the user agreement, the second the privacy agreement. */
export const getAgreement = get<Nothing, Named[]>('/commonapi/system/get_agreement', list)
export const getAgreementOne = post<{ id?: Id }, { content?: string }>(
  '/commonapi/system/get_agreement_one',
  { empty: {} },
)
/** `related_information`: pictures of the licences. */
export const getCompany = stored<Nothing, { company_name: string; related_information: string[] }>(
  '/commonapi/system/get_company',
  { method: 'GET', cache: () => ({ cacheTime: 600 }) },
)
/** Who answers members' questions about the shop, and how they are reached. */
export interface SiteService {
  /** A picture of a code that leads to a chat. */
  service_code?: string
  shop_phone?: string
  site_service_nickname?: string
  site_service_identity?: string
  site_service_introduce?: string
  site_service_avatar?: string
}
export const getSiteService = get<Nothing, SiteService>('/commonapi/index/get_site_service', { empty: {} })
/** Sites that have published none send nothing. */
export interface AppVersion {
  version?: string
  /** What is new. */
  remark?: string
  /** 0: members can't go on without it. */
  upgrade_way?: Numeric
  /** 1: iOS. */
  platform?: Numeric
  /** In Apple's store. */
  ios_url?: string
  url?: string
}
/** The newest one. `platform`: 1 iOS, 2 Android, empty for a computer. */
export const getAppVersion = get<{ platform: 1 | 2 | '' }, AppVersion>('/commonapi/index/get_app_version', {
  empty: {},
})
/** What changed on the back end since a copy was stored. */
export const getCacheFlushList = get<Nothing, { name: string; update_time: Numeric }[]>(
  '/commonapi/index/get_cache_flush_list',
  list,
)
/** A room's poster; `params` is JSON, encoded for an address. `errcode` 300023: the room may not be shared. */
export const getSharedCode = post<{ rommid: Id; params: string }, { errcode?: Numeric; posterUrl?: string }>(
  'vyapi/weixin/get_shared_code',
  { empty: {} },
)
