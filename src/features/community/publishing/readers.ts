import type { Mention } from '@/api/records'
import type { ChosenDepartment } from '@/features/community/comment-box'
import { ask, toast } from '@/kit/dialogs'
import { flag, idsOf, uidsOf } from './fields'

/** The groups of readers, with the numbers that posts and questionnaires send for them. */
const groups = {
  everybody: { name: '所有人', post: 0, questionnaire: 0 },
  forum: { name: '版块成员', post: 3, questionnaire: 3 },
  followers: { name: '我的粉丝', post: 1, questionnaire: 4 },
  author: { name: '仅自己', post: 2, questionnaire: 5 },
}
export type ReaderGroup = keyof typeof groups
type Kind = 'post' | 'questionnaire'

/** Who may read a post or answer a questionnaire: the named members and departments or, without any, the group. */
export interface Readers {
  group: ReaderGroup
  members: Mention[]
  departments: ChosenDepartment[]
  /** A published questionnaire may name people who aren't in its record: they stay until others are chosen. */
  maybeOthers?: boolean
}

export const readersIn = (group: ReaderGroup): Readers => ({ group, members: [], departments: [] })

const isGroup = (name: string): name is ReaderGroup => name in groups

export const groupOf = (kind: Kind, number: unknown) =>
  Object.keys(groups)
    .filter(isGroup)
    .find(name => groups[name][kind] === Number(number)) ?? 'everybody'

export const areNamed = ({ members, departments }: Readers) => members.length + departments.length > 0

export const readersName = (readers: Readers) =>
  areNamed(readers) ? '指定部门和成员' : groups[readers.group].name

/**
 * Sets the named readers. When none are named, the earlier choice stays: a text for a few is opened to everybody only
 * when the member agrees.
 */
export async function nameReaders(
  writing: { readers: Readers },
  members: Readers['members'],
  departments: Readers['departments'],
) {
  const chosen: Readers = { group: 'everybody', members, departments }
  const isForSome = areNamed(writing.readers) || writing.readers.maybeOthers
  if (areNamed(chosen)) writing.readers = chosen
  else if (isForSome && (await ask({ content: '未选择部门或成员，要对所有人开放吗？' })))
    writing.readers = readersIn('everybody')
  else toast('访问权限不变')
}

interface Placed {
  readers: Readers
  forum: { fid: unknown }
  /** Only the author can change the readers. */
  isOthers?: boolean
}

/** The groups to choose from. The members of a forum are among them only when a forum is chosen. */
export const offeredGroups = ({ readers, forum }: Placed, order: ReaderGroup[]) =>
  order
    .filter(group => group !== 'forum' || forum.fid || readers.group === group)
    .map(value => ({ name: groups[value].name, value }))

/** What is missing, in words, when nobody could read the text. It isn't opened to everybody instead. */
export const lacksReaders = ({ readers, forum, isOthers }: Placed) =>
  readers.group === 'forum' && !areNamed(readers) && !forum.fid
    ? `仅版块成员可见，请选择版块${isOthers ? '' : '或修改访问权限'}`
    : undefined

/** The fields that a post sends. */
export function readerFields(readers: Readers) {
  const see_user = uidsOf(readers.members)
  const see_department = idsOf(readers.departments)
  const group = groups[areNamed(readers) ? 'everybody' : readers.group].post
  return {
    look_jurisdiction: group,
    is_see: flag(areNamed(readers) || group),
    see_user,
    see_department,
    send_user: see_user,
    send_department: see_department,
  }
}

/** The fields that a questionnaire sends. */
export function answererFields({ group, members, departments, maybeOthers }: Readers) {
  const named = [departments, members].filter(({ length }) => length).length
  return {
    power_choose: [groups[group].questionnaire, 0, undefined][named],
    // Fields that aren't sent stay as they are.
    ...(!maybeOthers && {
      answer_department_power: idsOf(departments),
      answer_uid_power: uidsOf(members),
    }),
  }
}
