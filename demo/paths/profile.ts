/*
 * Answers calls about members' cards, workplaces, schools and groups from fixed lists made when
 * the module loads, and saves a member's own signature and pictures. Companies and schools share
 * one name search, while groups are searched on names without their markup. A group then shows as
 * many members as its size says. Saving a card is the one call here that writes to a member and
 * profile.
 */
import { type Call, type Paths, flag, loggedIn, ok, pageOf, refuse } from '../call'
import { profileOf, summaryOf } from '../members/people'
import { countProfile } from '../members/signing'
import type { Member } from '../seed'
import { uploadsOf } from '../uploads'
import { forbidden, ids } from '../community/writing'
import { certificationsOf } from './cards'

const companies = [
  ['杭州澜汀文化传播有限公司', '91330100MA00000001'],
  ['澜汀书店', '91330100MA00000002'],
  ['杭州拾木家具有限公司', '91330100MA00000003'],
  ['大理风花食品有限公司', '91532900MA00000004'],
  ...Array.from({ length: 25 }, (_, index) => [
    `杭州市第${index + 1}人民医院`,
    `123301000000${String(index + 10).padStart(6, '0')}`,
  ]),
].map(([name = '', credit_no = '']) => ({ name, credit_no }))

const schools = ['浙江林业大学', '杭州师范学院', '大理自由大学', '云南农业大学', '成都美术学院'].map(
  (name, index) => ({ id: index + 1, name, schoolUser: false }),
)

const batch = 10
const named = <Record extends { name: string }>(records: Record[], keyword: unknown) =>
  records.filter(({ name }) => name.includes(String(keyword ?? '').trim()))

function companyList({ fields }: Call) {
  const found = named(companies, fields.keyword)
  // The client sends how many rows it already has, and that is the offset. With all 29 companies,
  // 20 gives the last 9 rows and more is false, as 30 is not below 29.
  const from = Number(fields.alreadyNum) || 0
  // After the last page the answer has no list.
  if (from >= found.length) return ok({ error: '没有更多了' })
  return ok({ list: found.slice(from, from + batch), more: from + batch < found.length })
}

/** Members by workplace or school. The largest group has everybody, the last one nobody. */
const groups = [
  { id: 1, type: 'company', name: '杭州<em>澜汀</em>文化传播有限公司', size: 9 },
  { id: 2, type: 'company', name: '<em>澜汀</em>书店', size: 30 },
  { id: 3, type: 'company', name: '<em>澜汀</em>茶馆', size: 0 },
  ...Array.from({ length: 27 }, (_, index) => ({
    id: 10 + index,
    type: 'company',
    name: `杭州市第${index + 1}人民医院`,
    size: index + 1,
  })),
  { id: 1, type: 'school', name: '浙江林业大学', size: 12 },
  { id: 2, type: 'school', name: '云南农业大学', size: 3 },
]
/**
 * Some group names carry em tags around a part, so a search for 杭州澜汀 would miss the first group if
 * the tags stayed in.
 */
const plain = (name: string) => name.replace(/<[^>]+>/g, '')

function groupRow(call: Call, member: Member) {
  const { uid, nickname, avatar, icon, is_red, grade, real_name, is_show_dep, is_follow } = summaryOf(
    call,
    member,
  )
  return {
    uid,
    nickname,
    avatar,
    icon,
    is_red,
    grade,
    real_name,
    is_show_dep,
    is_follow,
    admin: flag(member.admin),
    all_certification_entity_pc: certificationsOf(call, member),
  }
}

function editCard(call: Call) {
  const member = loggedIn(call)
  const signature = String(call.fields.signature ?? '')
  // Refused before anything is changed, so a bad signature also leaves the pictures as they were.
  if (signature.includes(forbidden))
    return { ...refuse('内容包含违规词', { is_ai: 1, word: forbidden }), code: 400 }
  const profile = profileOf(call.site, member.uid)
  const uploaded = [...uploadsOf(call.site).keys()].map((name, index) => ({
    id: index + 1,
    path: `/public/member/${name}`,
  }))
  const known = [...profile.pictures, ...uploaded]
  // Keeps the order of the sent ids and drops unknown ones. Stored pictures are searched before
  // uploads, so on equal ids the stored one is taken.
  profile.pictures = ids(call.fields.picture).flatMap(id => known.find(picture => picture.id === id) ?? [])
  member.signature = signature
  countProfile(call.site, member)
  return ok({ info: '保存成功' })
}

/** What members tell about themselves, and others who tell the same. */
export const profile: Paths = {
  'vyapi/user/editCard': editCard,
  'vyapi/user/getCompanyList': companyList,
  'vyapi/user/getSchoolList': ({ fields }) => ok({ list: named(schools, fields.keyword) }),
  'vyapi/user/searchUserGroup': ({ fields }) => {
    const found = groups.filter(
      ({ type, name }) => type === fields.type && plain(name).includes(String(fields.keyword)),
    )
    return ok({ list: pageOf(found, fields).map(({ id, name, size }) => ({ id, name, user_num: size })) })
  },
  'vyapi/user/getUserByGroup': call => {
    const { groupId, type } = call.fields
    // Ids repeat between companies and schools, as both have a 1, so the type must match too.
    const group = groups.find(group => group.id === Number(groupId) && group.type === type)
    // Takes the first members who are not disabled, up to the group's size: 12 gives at most
    // twelve, an unknown group gives none.
    const members = call.site.community.members.filter(({ disabled }) => !disabled).slice(0, group?.size ?? 0)
    return ok({ list: pageOf(members, call.fields).map(member => groupRow(call, member)) })
  },
}
