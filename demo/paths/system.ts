/*
 * Answers the app's general calls: configuration, agreements, company details, version, cache
 * times and usage counts. Most answers are fixed or picked from lists by id. Member state matters
 * in a few places only, such as the popup setting, which is merged into the configuration, and
 * sharing, which counts towards a task.
 */
import { type Call, type Paths, loggedIn, ok, refuse } from '../call'
import { agreements, walletTexts } from '../agreements'
import { withoutPopups } from '../members/people'
import { countDeed } from '../members/signing'
import { certificate } from '../pictures'

/**
 * Finds any agreement by id, although the list call offers only the first two. Ids are compared as
 * numbers, since `===` would never match a text with a number.
 */
const oneAgreement = ({ fields }: Call) => {
  const agreement = agreements.find(({ id }) => id === Number(fields.id))
  return agreement ? ok(agreement) : refuse('协议不存在')
}

/**
 * Confirms without storing anything; calls that have to record something do so before they use it.
 */
const counted = () => ok({ info: '操作成功' })

/** A later time here makes phones drop their stored copies of that name. */
const changed = '2025-01-01 00:00:00'
/**
 * These names go out with `cacheFlush_` in front and share the one time above, so changing it
 * affects all of them.
 */
const cached = [
  'sign_grade',
  'sign_renwulist',
  'forum_firstClassList',
  'forum_sendList',
  'forum_adv1',
  'mall',
]

/**
 * In the configuration call the member's own part is spread last, so `user_popup: 0` wins over the
 * site's value. For others the spread value is falsy and adds nothing.
 */
export const system: Paths = {
  'commonapi/system/get_common_config': ({ site, member }) =>
    ok({
      ...site.configuration,
      ...(member && withoutPopups(site).has(member.uid) && { user_popup: 0 }),
    }),

  'commonapi/system/get_agreement': () => ok(agreements.slice(0, 2).map(({ id, name }) => ({ id, name }))),
  'commonapi/system/get_agreement_one': oneAgreement,
  'vyapi/common/one_agreement_data': oneAgreement,
  'payapi/index/get_payment_agreement': ({ fields }) =>
    ok(walletTexts.find(({ id }) => id === Number(fields.id)) ?? {}),

  'commonapi/system/get_company': () =>
    ok({
      company_name: '澜汀社区（演示）',
      related_information: ['营业执照', '增值电信业务经营许可证', '网络文化经营许可证'].map(certificate),
    }),

  'commonapi/index/get_app_version': ({ fields }) =>
    ok({
      version: '1.0.0',
      remark: '草稿箱更好找了；图片打开得更快。',
      upgrade_way: 1,
      platform: Number(fields.platform),
      ios_url: 'https://example.com/store/lanting',
      url: 'https://example.com/lanting.apk',
    }),
  'commonapi/index/get_cache_flush_list': () =>
    ok(cached.map(name => ({ name: `cacheFlush_${name}`, update_time: changed }))),

  'commonapi/system/firstUser': counted,
  'commonapi/system/visitViewCount': counted,
  'commonapi/system/censusClick': counted,
  'commonapi/system/shareCount': ({ site, member }) => {
    // Visitors get the same answer, but only a member's share counts as a deed.
    if (member) countDeed(site, member, 'fenxiang')
    return counted()
  },

  'commonapi/app_message/bind_user_cid': call => {
    // Called only for its check of the member; the result isn't needed, and the id sent along
    // isn't stored.
    loggedIn(call)
    return counted()
  },
}
