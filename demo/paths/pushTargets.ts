/*
 * Keeps the push targets of members, with their addresses and signs for other apps and the
 * channels and forums chosen for them. The list is held per site and starts with 13 targets of
 * member 1. Reading, changing and deleting all start from the caller's own targets, so those of
 * others look as if they did not exist.
 */
import type { PushTarget } from '@/api/moderation'
import { type Call, loggedIn, ok, pageOf, type Paths, refuse } from '../call'
import { forumById } from '../community/forums'
import { perSite } from '../site'
import { ids } from '../community/writing'

interface Target extends PushTarget {
  id: number
  by: number
}
/**
 * The first three names are plain and later ones get their index: index 3 gives 产品群 3.
 */
const targets = perSite((): Target[] =>
  Array.from({ length: 13 }, (_, index) => ({
    id: index + 1,
    by: 1,
    name: ['产品群', '编辑部', '周末徒步小队'][index % 3] + (index > 2 ? ` ${index}` : ''),
    wechat: 'https://example.com/robot/1',
    wechat_sign: '',
    ding: '',
    ding_sign: '',
    flying_book: '',
    flying_book_sign: '',
    channel_name: [{ id: 2, name: '推荐' }],
    forum_name: [
      { id: 1, name: '户外徒步' },
      { id: 2, name: '厨房日常' },
    ],
  })),
)
const own = (call: Call) => {
  const { uid } = loggedIn(call)
  // A new array of the stored objects: changing a target through it lasts, but adding or removing
  // must be done on targets itself.
  return targets(call.site).filter(({ by }) => by === uid)
}
const gone = refuse('该消息推送不存在')
const text = (value: unknown) => String(value ?? '')

function save(call: Call) {
  const { uid } = loggedIn(call)
  const { fields, site } = call
  const known = own(call).find(({ id }) => id === Number(fields.id))
  if (fields.id && !known) return gone
  // Builds the whole target from the fields, so an edit has to send them all, not just what
  // changed. Channel and forum names are looked up now and stored beside their ids.
  const target: Target = {
    id: known?.id ?? site.newId(),
    by: uid,
    name: text(fields.name),
    wechat: text(fields.wechat),
    wechat_sign: text(fields.wechat_sign),
    ding: text(fields.ding),
    ding_sign: text(fields.ding_sign),
    flying_book: text(fields.fly_book),
    flying_book_sign: text(fields.fly_book_sign),
    channel_name: ids(fields.channel).map(id => ({
      id,
      name: site.community.channels.find(channel => channel.id === id)?.title ?? '',
    })),
    forum_name: ids(fields.fid).map(id => ({ id, name: forumById(call, id)?.name ?? '' })),
  }
  // Filled in place, so an old target keeps its spot; new ones go in front.
  if (known) Object.assign(known, target)
  else targets(site).unshift(target)
  return ok({ info: '保存成功' })
}

/** Robots in the groups of other apps, which get news from the site. */
export const pushTargets: Paths = {
  'vyapi/user_message_manage/getUserMessageManageList': call => {
    const all = own(call)
    return ok({ count: all.length, data: pageOf(all, call.fields).map(({ id, name }) => ({ id, name })) })
  },
  'vyapi/user_message_manage/getUserMessageManageDetail': call =>
    ok(own(call).find(({ id }) => id === Number(call.fields.id)) ?? null),
  'vyapi/user_message_manage/editUserMessage': save,
  'vyapi/user_message_manage/setStatus': call => {
    // Removes the target, whatever status is sent.
    const found = own(call).find(({ id }) => id === Number(call.fields.id))
    if (!found) return gone
    targets(call.site).splice(targets(call.site).indexOf(found), 1)
    return ok({ info: '删除成功' })
  },
}
