import type { InitConfig } from '@/api/initConfig'
import type { SitePower } from '@/api/records'
import { isOn } from '@/api/reply'
import { systemName } from '@/kit/device'
import { getPlatformName } from '@/kit/shell'
import { areNamed, readersName } from '../readers'
import type { Writing } from '../writing'
import { priceOf } from './priceRules'

const platforms: Record<string, string> = { app: 'android', ios_app: 'ios', H5: 'h5' }

/** Posts may be paid for, and on this platform, too. */
function isPayable({
  com_thread_pay_open,
  com_thread_pay_platform = '',
}: Pick<InitConfig, 'com_thread_pay_open' | 'com_thread_pay_platform'>) {
  const open = com_thread_pay_platform.split(',').map(code => platforms[code] ?? code)
  return isOn(com_thread_pay_open) && (open.includes(systemName) || open.includes(getPlatformName()))
}

/** Some sites take posts without a name everywhere, others only in forums and classes that say so. */
function takesNameless({ forum }: Writing, { nameless_open, only_nameless_send }: InitConfig) {
  return isOn(nameless_open) && (!isOn(only_nameless_send) || (!!forum.fid && isOn(forum.is_anonymous)))
}

/** The further settings that this member may make for what they write. */
export function settingsFor(writing: Writing, rights: SitePower, config: InitConfig) {
  const takes = takesNameless(writing, config)
  // What is on can always be switched off, also when the forum chosen since doesn't take it.
  const nameless = (takes && isOn(rights.nameless_send)) || writing.isNameless
  const none = { price: false, comments: false, readers: false, pushes: false, closing: false, tips: false }
  if (writing.kind > 6) return { ...none, nameless }
  return {
    price: isOn(rights.set_pay_thread) && isPayable(config),
    nameless,
    comments:
      takes &&
      isOn(rights.nameless_comment) &&
      !isOn(rights.nameless_comment_dominate) &&
      !writing.closesComments,
    readers: isOn(rights.visit_jurisdiction),
    pushes: isOn(rights.message_push),
    closing: isOn(rights.close_comment),
    tips: isOn(config.reward_open),
  }
}

/** What has been set there, in words. */
export function settingsIn(writing: Writing, config: InitConfig) {
  const { readers, pay_set } = writing
  const price = priceOf(pay_set, config)
  return [
    !price.empty && price.value,
    writing.isNameless && '匿名',
    (areNamed(readers) || readers.group !== 'everybody') && readersName(readers),
    writing.pushes && '消息推送',
    writing.closesComments && '关闭评论',
    writing.takesTips && '接受打赏',
  ]
    .filter(Boolean)
    .join('、')
}

/** Whoever wants no name on a post lets its readers comment without one, too. */
export function setNameless(writing: Writing, on: boolean) {
  writing.isNameless = on
  if (on || writing.kind === 6) writing.takesNamelessComments = on
}

export function closeComments(writing: Writing, on: boolean) {
  writing.closesComments = on
  if (!on) writing.takesNamelessComments = false
}
