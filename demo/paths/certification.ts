/*
 * Answers the calls about certifications: it lists the kinds, reports how far the caller meets the
 * conditions of one, takes an application and decides it later. Applications sit in one map per
 * site, keyed by the member's uid and the kind's id. No entry means nobody has asked, status 0 is
 * waiting, 1 granted and -1 refused. The apply call checks the conditions again through typeOf,
 * stores status 0 and schedules decide, while demo/certify reaches decide directly and may settle
 * the matter first.
 */
import type { CertificationType } from '@/api/certification'
import { type Call, type Paths, flag, loggedIn, ok, refuse } from '../call'
import { photo } from '../pictures'
import { tell } from '../members/notices'
import { countDeed } from '../members/signing'
import type { Member } from '../seed'
import {
  certificationFaq,
  certificationSeeds,
  type CertificationSeed,
  seedApplications,
} from '../seed/certification'
import { perSite, type Site } from '../site'
import { soon } from '../time'

/** Applications by member and kind: "uid id". */
const applications = perSite(seedApplications)

/** Whether a member meets a condition. Some conditions ask for a number. */
const met: Record<string, (site: Site, member: Member, value: number) => boolean> = {
  // A member without a picture still passes, unless noAvatar is set.
  rztj1: (_, member) => Boolean(member.avatar) || !member.noAvatar,
  rztj2: ({ accounts }, { uid }) => accounts.some(account => account.uid === uid && account.phone),
  rztj3: ({ follows }, { uid }, value) => follows.followedBy(uid).size >= value,
  rztj4: (_, { joined }, value) => joined >= value,
  // Comments are kept in one list per post, so the lists are joined before the member's own are
  // counted. Replies count too, as nothing filters them out.
  rztj5: ({ community }, { uid }, value) =>
    [...community.comments.values()].flat().filter(({ by }) => by === uid).length >= value,
  rztj6: ({ community }, { uid }, value) => community.posts.filter(({ by }) => by === uid).length >= value,
  rztj7: ({ accounts }, { uid }) => accounts.some(account => account.uid === uid && account.email),
}

/**
 * Works for visitors as well: without a member the key starts with "undefined", which apply never
 * writes, so the status is undefined.
 */
const statusOf = ({ site, member }: Call, id: number) =>
  applications(site).get(`${member?.uid} ${id}`)?.status

/**
 * The id may come under either name. With neither, Number gives NaN, which equals no id, and the
 * callers get undefined.
 */
const asked = (fields: Call['fields']) =>
  certificationSeeds.find(({ id }) => id === Number(fields.id ?? fields.cate_id))

function typeOf(call: Call, seed: CertificationSeed): CertificationType {
  const { id, name, agreement = '', conditions = [], privileges = [] } = seed
  const member = loggedIn(call)
  // The ids are positions counted from 1, so reordering the seed renumbers them. A condition whose
  // name is missing from met passes undefined to flag instead of throwing.
  const cateconditions = conditions.map(([name, desc, value = 0], index) => ({
    id: index + 1,
    condition: { name, desc, satisfy: { status: flag(met[name]?.(call.site, member, value)) } },
    condition_value: value,
  }))
  // A kind without conditions is open to everybody, because every is true for an empty list.
  return {
    id,
    name,
    agreement,
    status: statusOf(call, id),
    satisfy_status: flag(cateconditions.every(({ condition }) => condition.satisfy.status)),
    cateconditions,
    cateprivileges: privileges.map(([name, desc, subject], index) => ({
      id: index + 1,
      privilege: { name, desc, icon: subject ? photo(subject, 114, 114) : '' },
    })),
  }
}

/** A member's certification, as their card shows it. */
export const certifiedAs = (site: Site, uid: number) =>
  certificationSeeds.flatMap(({ id, name }) => {
    // Waiting and refused applications give an empty array, which flatMap drops.
    const application = applications(site).get(`${uid} ${id}`)
    return application?.status === 1 ? [{ name, rztx: application.title }] : []
  })

const refuseWith = (msg: string) => ({ code: 400, msg, data: null })

function apply(call: Call) {
  const { site, fields } = call
  const seed = asked(fields)
  if (!seed) return refuseWith('认证类型不存在')
  const { status, satisfy_status } = typeOf(call, seed)
  // Nobody who is waiting or already certified gets past this; a refused member (-1) may apply
  // again.
  if (status !== undefined && status !== -1) return refuseWith('您已提交过申请')
  if (!satisfy_status) return refuseWith('还有申请条件未满足')
  // An item without a field name is a mere heading to this check and can't be missing. An empty
  // string counts as missing.
  const missing = seed.items?.find(({ field, is_must }) => field && is_must && !fields[field])
  if (missing) return refuseWith(`${missing.name}不能为空`)
  const title = String(fields.rztx ?? '')
  const member = loggedIn(call)
  applications(site).set(`${member.uid} ${seed.id}`, { status: 0, title })
  // The status is read again when the time comes, because demo/certify may have decided in
  // between; without that check this approval would overwrite a refusal.
  soon(() => statusOf(call, seed.id) === 0 && decide(site, member, seed.id, 1))
  return { code: 200, msg: '提交成功', data: { desc: '我们会尽快审核，请留意系统通知' } }
}

/** Certifies a member, or refuses to, and tells them. */
function decide(site: Site, member: Member, id: number, status: 1 | -1) {
  const application = applications(site).get(`${member.uid} ${id}`)
  const name = certificationSeeds.find(seed => seed.id === id)?.name
  if (!application) return refuse('没有申请')
  // Changes the stored object itself, so the map needs no second set.
  application.status = status
  if (status === 1) countDeed(site, member, 'renzheng')
  const title = status === 1 ? '认证审核通过' : '认证审核未通过'
  const content =
    status === 1 ? `恭喜，你的「${name}」已经通过。` : `「${name}」没有通过，可以修改资料后重新申请。`
  tell(site, member.uid, { title, content, route: 'certification_details', link_id: id })
  return ok(application)
}

export const certification: Paths = {
  'commonapi/Certification/cate_list': call =>
    ok(
      certificationSeeds.map(({ id, name, desc, subject }) => {
        // Uses statusOf and not typeOf, which needs a login: this list is open to visitors.
        return { id, name, desc, image_150: photo(subject, 150, 150), status: statusOf(call, id) }
      }),
    ),
  'commonapi/Certification/cate': call => {
    const seed = asked(call.fields)
    return seed ? ok(typeOf(call, seed)) : refuse('认证类型不存在')
  },
  'commonapi/Certification/cate_datum_list': call => {
    // Called for its check alone; the member isn't used.
    loggedIn(call)
    return ok(asked(call.fields)?.items ?? [])
  },
  'commonapi/Certification/entity_post': apply,
  'commonapi/Certification/faq_list': () => ok(certificationFaq.map(({ id, title }) => ({ id, title }))),
  'commonapi/Certification/faq': ({ fields }) => {
    const question = certificationFaq.find(({ id }) => id === Number(fields.id))
    return question ? ok(question) : refuse('问题不存在')
  },

  'demo/certify': ({ site, fields: { uid, id, status } }) => {
    const member = site.member(uid)
    // Anything but 1 means refusal, even a status that wasn't sent.
    return member ? decide(site, member, Number(id), Number(status) === 1 ? 1 : -1) : refuse('没有这个会员')
  },
}
