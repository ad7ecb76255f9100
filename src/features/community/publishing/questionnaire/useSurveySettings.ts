import { computed, ref } from 'vue'
import { setQuestionnaire } from '@/api/questionnaires'
import { infoOf, isOk, isOn } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { useInit } from '@/store/init'
import { useStore } from '@/store/root'
import { memberName } from '@/ui/members/displayNames'
import { singly } from '@/ui/singly'
import { usePublished } from '../usePublished'
import { useRights } from '../useRights'
import { answerers, settingsOf } from './survey'
import { useLaterStep } from './useSurvey'

const unchanged = '保持原设置'

/** The last step: who may answer, until when and how; and publishing. */
export function useSurveySettings() {
  const step = useLaterStep()
  const { writing, survey } = step
  const store = useStore()
  const { config } = useInit()
  const published = usePublished(step)
  const rights = useRights(writing)
  const isBusy = ref(false)

  /** Rows that this member is offered. */
  const offered = computed(() => {
    const site = rights.value
    const { audit, result_see, result_edit, anonymous } = store.userPower.questionnaire_power ?? {}
    const takesNameless = Number(config.nameless_open) !== 0
    const further = {
      changes: isOn(result_edit),
      closing: isOn(site.close_comment),
      namelessComments:
        takesNameless &&
        isOn(site.nameless_comment) &&
        !isOn(site.nameless_comment_dominate) &&
        !writing.closesComments,
      namelessAnswers: isOn(anonymous),
    }
    return {
      answerers: isOn(audit),
      results: isOn(result_see),
      nameless: takesNameless && isOn(site.nameless_send),
      ...further,
      more: Object.values(further).some(Boolean),
    }
  })

  /** In an organisation departments and members are picked by name. */
  const areNamed = computed(() => isOn(store.userInfo.is_show_dep))
  const groups = computed(() => [
    { name: '所有人', value: 0 },
    ...(writing.forum.fid ? [{ name: '版块成员', value: 3 }] : []),
    { name: '我的粉丝', value: 4 },
    { name: '仅自己', value: 5 },
  ])
  /** A published questionnaire may name people of whom nothing is known here. */
  const keepsNamed = () => !!writing.id && !writing.choseReaders && survey.power_choose === 0
  const group = computed({
    get: () => (keepsNamed() ? undefined : answerers(writing, survey)),
    set(chosen = 0) {
      survey.power_choose = chosen
      Object.assign(writing, { see_user: [], see_department: [], choseReaders: true })
    },
  })
  const names = computed(() => {
    const { see_department, see_user } = writing
    const all = [
      ...see_department.map(({ name, dep_name }) => name || dep_name),
      ...see_user.map(member => memberName(member)),
    ]
    if (all.length) return `${all.length} ${all.join('、')}`
    return groups.value.find(({ value }) => value === group.value)?.name ?? unchanged
  })

  return {
    ...step,
    isBusy,
    offered,
    areNamed,
    groups,
    group,
    names,
    unchanged,

    publish: singly(async () => {
      if (isBusy.value || !survey.id) return
      isBusy.value = true
      const reply = await setQuestionnaire(settingsOf(writing, survey, survey.id)).catch(() => false as const)
      toast(infoOf(reply) || (isOk(reply) ? '发布成功' : '网络繁忙'))
      if (isOk(reply)) published(infoOf(reply))
      else isBusy.value = false
    }),
  }
}
