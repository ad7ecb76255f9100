/*
 * Handles a member's own profile and ties with others: invitations, language, name, pictures,
 * follows and fans. Calls that change something first get the member from `loggedIn`, then check
 * the input, and write to the member or the site's stores last, so a refused call leaves these
 * unchanged. Lists of people start from uids, are narrowed by name and are cut into pages at the
 * end.
 */
import { type Call, type Paths, loggedIn, ok, pageOf, refuse } from '../call'
import { invited, inviteCode, ownerOf } from '../members/invitations'
import { checkBlocked, summaryOf, userInfoOf } from '../members/people'
import { isNew } from '../seed/members'
import { powerOf } from '../members/rights'
import { countDeed, countProfile } from '../members/signing'
import { perSite } from '../site'
import { keepPicture } from '../uploads'
import { forbidden } from '../community/writing'

/**
 * Uids without a member are dropped, because `flatMap` flattens the empty array away. With no name
 * given the filter looks for an empty text, which each nickname contains.
 */
const summaries = (call: Call, uids: Iterable<number>, name: unknown = '') =>
  [...uids]
    .flatMap(uid => call.site.member(uid) ?? [])
    .filter(({ nickname }) => nickname.includes(String(name)))
    .map(member => summaryOf(call, member))

/**
 * Reads the uid from the call, so it lists whom that member follows, not whom the caller does.
 */
const followedBy = (call: Call) =>
  summaries(call, call.site.follows.followedBy(Number(call.fields.uid)), call.fields.nickname)

/** The language into which each member has posts translated: "Chinese" or "English". */
const languages = perSite(() => new Map<number, string>())

export const user: Paths = {
  'vyapi/user/infoGet': call => ok(userInfoOf(call.site, loggedIn(call))),
  'vyapi/user/get_user_power': ({ site, member }) => ok(powerOf(site, member)),

  'vyapi/user/getInviteCode': call => ok({ code: inviteCode(loggedIn(call).uid) }),
  'vyapi/User/getInviteCodeUser': ({ site, fields }) => {
    const inviter = ownerOf(site, fields.invite_code)
    if (!inviter) return ok('该邀请码无效')
    // Only the site is passed on, so the summary is made without a calling member.
    const { avatar, nickname } = summaryOf({ site }, inviter)
    return ok({ avatar, nickname, website_name: site.configuration.website_name })
  },
  'vyapi/user/WeixinInvite': call => {
    const member = loggedIn(call)
    const { uid } = member
    const inviter = ownerOf(call.site, call.fields.invite_code)
    // Compares the objects themselves, which holds as long as both lookups give the same member
    // object.
    if (!inviter || inviter === member) return refuse('该邀请码无效')
    // Only a new member is registered with the inviter, but the account below is marked as invited
    // either way, and older members also get the success answer.
    if (isNew(member)) invited(call.site, uid, call.fields.invite_code)
    const account = call.site.accounts.find(account => account.uid === uid)
    if (account) account.invited = true
    return ok({ info: '绑定成功' })
  },

  'vyapi/user/getUserLanguage': call => ok({ language: languages(call.site).get(loggedIn(call).uid) ?? '' }),
  'vyapi/user/setUserLanguage': call => {
    languages(call.site).set(loggedIn(call).uid, String(call.fields.language))
    return ok({ info: '设置成功' })
  },

  'vyapi/user/updateUserInfo': call => {
    const member = loggedIn(call)
    // A field that isn't sent keeps its present value, so name and sex can be changed separately.
    const { nickname = member.nickname, sex = member.sex } = call.fields
    // The member is left out of the comparison, or saving an unchanged name would count as taken.
    // A taken name is answered through `ok` with a text, unlike the forbidden word.
    const taken = call.site.community.members.some(other => other !== member && other.nickname === nickname)
    if (taken) return ok('用户昵称已存在')
    if (String(nickname).includes(forbidden))
      return { ...refuse('昵称包含违规词', { is_ai: 1, word: forbidden }), code: 400 }
    // The drawn avatar comes from the name, so its address is kept: a new name must not change the picture.
    const { avatar } = summaryOf(call, member)
    // An empty avatar is stored as undefined. The address was read before this line because
    // afterwards it would be drawn from the new name.
    Object.assign(member, { nickname, sex: Number(sex), avatar: avatar || undefined })
    return ok({ info: '修改成功' })
  },
  'vyapi/user/updateAvatar': async call => {
    const member = loggedIn(call)
    const kept = await keepPicture(call.site, call.fields.file)
    if (!kept) return refuse('请选择图片')
    member.avatar = kept.url
    // Comes after the new avatar is set, so the profile is counted with the picture in it.
    countProfile(call.site, member)
    return ok({ info: '上传成功' })
  },
  'vyapi/user/update_user_background': async call => {
    const member = loggedIn(call)
    const kept = await keepPicture(call.site, call.fields.image)
    if (!kept) return refuse('请选择图片')
    member.background = kept.url
    return ok({ info: '设置成功' })
  },

  'vyapi/user/follow': call => {
    const member = loggedIn(call)
    const { uid } = member
    const other = call.site.member(call.fields.uid)
    if (!other) return refuse('用户不存在')
    if (other.uid === uid) return refuse('不能关注自己')
    // The result isn't used, so this can stop the call only by throwing. It stands before the
    // toggle so that nothing has changed by then.
    checkBlocked(call, other.uid)
    // `toggle` is truthy when the member now follows the other. Unfollowing returns here, before
    // the deed is counted.
    if (!call.site.follows.toggle(uid, other.uid)) return ok({ info: '已取消关注', is_follow: 0 })
    countDeed(call.site, member, 'guanzhu')
    return ok({ info: '关注成功', is_follow: 1 })
  },
  'vyapi/user/myFollow': call => ok({ user: pageOf(followedBy(call), call.fields) }),
  'vyapi/user/following_users': call => ok(pageOf(followedBy(call), call.fields)),
  'vyapi/user/myFans': call => {
    const fans = call.site.follows.fansOf(Number(call.fields.uid))
    // The keyword narrows the fans before paging, so pages are filled with matches only.
    return ok({ list: pageOf(summaries(call, fans, call.fields.keyword), call.fields) })
  },
  'vyapi/user/be_recommend': call => {
    // Without a member uid 0 is looked up.
    const followed = call.site.follows.followedBy(call.member?.uid ?? 0)
    // Leaves out the caller, those already followed, disabled members and those up to level 5;
    // level 6 is the first to be suggested. For a visitor the uid comparison excludes nobody.
    const strangers = call.site.community.members.filter(
      ({ uid, level, disabled }) => uid !== call.member?.uid && !followed.has(uid) && !disabled && level > 5,
    )
    return ok(pageOf(strangers, call.fields).map(member => summaryOf(call, member)))
  },

  'vyapi/user/is_user_prohibit': call =>
    loggedIn(call).muted ? refuse('您已被禁言') : ok({ info: '可以发布' }),
}
