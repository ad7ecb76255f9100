import type { InitConfig } from '@/api/initConfig'
import { isFilm, wantsAnswers } from '@/api/recordRules'
import type { SitePower } from '@/api/records'
import { isOn } from '@/api/reply'
import { systemName } from '@/kit/device'
import { getPlatformName } from '@/kit/shell'
import { areNamed, readersName } from '../readers'
import { changeable } from '../authorsOwn'
import type { Writing } from '../writing'
import { priceOf } from './priceRules'

const platforms: Record<string, string> = { app: 'android', ios_app: 'ios', H5: 'h5' }

/** Whether authors may set a price for posts on this platform. */
function isPayable({
  com_thread_pay_open,
  com_thread_pay_platform = '',
}: Pick<InitConfig, 'com_thread_pay_open' | 'com_thread_pay_platform'>) {
  const open = com_thread_pay_platform.split(',').map(code => platforms[code] ?? code)
  return isOn(com_thread_pay_open) && (open.includes(systemName) || open.includes(getPlatformName()))
}

/** The further settings that this member can make for a writing. `takes`: its forum takes posts without a name. */
export function settingsFor(writing: Writing, rights: SitePower, config: InitConfig, takes = false) {
  const isPost = !wantsAnswers(writing)
  return changeable(writing, {
    pay_set: isPost && isOn(rights.set_pay_thread) && isPayable(config),
    // A switch that is on can always be turned off, even when the chosen forum doesn't allow it.
    isNameless: (takes && isOn(rights.nameless_send)) || writing.isNameless,
    takesNamelessComments:
      isPost &&
      takes &&
      isOn(rights.nameless_comment) &&
      !isOn(rights.nameless_comment_dominate) &&
      !writing.closesComments,
    readers: isPost && isOn(rights.visit_jurisdiction),
    pushes: isPost && isOn(rights.message_push),
    closesComments: isPost && isOn(rights.close_comment),
    takesTips: isPost && isOn(config.reward_open),
  })
}

/** The further settings that were made, in words. */
export function settingsIn(writing: Writing, config: InitConfig) {
  const { readers, pay_set } = writing
  const price = priceOf(pay_set, config)
  const words = changeable(writing, {
    pay_set: !price.empty && price.value,
    isNameless: writing.isNameless && '匿名',
    readers: (areNamed(readers) || readers.group !== 'everybody') && readersName(readers),
    pushes: writing.pushes && '消息推送',
    closesComments: writing.closesComments && '关闭评论',
    takesTips: writing.takesTips && '接受打赏',
  })
  return Object.values(words).filter(Boolean).join('、')
}

/** Makes a post anonymous, or not. An anonymous post also takes anonymous comments. */
export function setNameless(writing: Writing, on: boolean) {
  writing.isNameless = on
  if (on || isFilm(writing)) writing.takesNamelessComments = on
}

export function closeComments(writing: Writing, on: boolean) {
  writing.closesComments = on
  if (!on) writing.takesNamelessComments = false
}
