/*
 * Turns the rights of the member and the site into the settings on offer, and publishes the
 * questionnaire with what was chosen. Choices go straight into the shared writing and its survey,
 * from which the request is built. Publishing needs the id that the back end gave in an earlier
 * step. It then checks the readers, asks whether the writing may go out, signs it and delivers it.
 */
import { computed, ref } from 'vue'
import { setQuestionnaire } from '@/api/questionnaires'
import { type Id, infoOf, isOk, isOn, reasonOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { useIsOnTop, usePage } from '@/kit/page'
import { useStore } from '@/store/root'
import { memberName } from '@/ui/members/displayNames'
import { singly } from '@/ui/singly'
import { mayChange } from '../authorsOwn'
import { deliver, mayGoOut } from '../deliver'
import { usePostByline } from '../usePostByline'
import { usePublished } from '../usePublished'
import { useRights } from '../useRights'
import { lacksReaders, offeredGroups, readersIn } from '../readers'
import { bodyOf } from '../writing'
import { lacksSettings } from './draftSettings'
import { settingsOf, surveyFields } from './survey'
import { useLaterStep } from './useSurvey'

const unchanged = '保持原设置'

/** The last step: who may answer, until when and how; and publishing. */
export function useSurveySettings() {
  const page = usePage()
  const step = useLaterStep()
  const { writing, survey, takesNameless } = step
  const store = useStore()
  const published = usePublished(step)
  const rights = useRights(writing)
  const isOnTop = useIsOnTop()
  const isBusy = ref(false)

  const { sign } = usePostByline(step)
  /** The settings that this member can make. */
  const offered = computed(() => {
    const site = rights.value
    // Whoever may not change the survey gets an empty set of rights, which switches off the
    // settings that depend on them.
    const isAuthor = mayChange(writing, 'survey')
    const { questionnaire_power = {} } = store.userPower
    const { audit, result_see, result_edit, anonymous } = isAuthor ? questionnaire_power : {}
    // Kept apart from the others so that "more" can tell whether there is at least one of them to
    // show.
    const further = {
      changes: isOn(result_edit),
      closing: isOn(site.close_comment),
      namelessComments:
        takesNameless.value &&
        isOn(site.nameless_comment) &&
        !isOn(site.nameless_comment_dominate) &&
        !writing.closesComments,
      namelessAnswers: isOn(anonymous),
    }
    return {
      answerers: isOn(audit),
      results: isOn(result_see),
      end: isAuthor,
      nameless: isAuthor && takesNameless.value && isOn(site.nameless_send),
      ...further,
      more: Object.values(further).some(Boolean),
    }
  })

  /** In an organisation departments and members are picked by name. */
  const areNamed = computed(() => isOn(store.userInfo.is_show_dep))
  const groups = computed(() => offeredGroups(writing, ['everybody', 'forum', 'followers', 'author']))
  // For a published questionnaire "everybody" may hide named departments or members, so no group
  // counts as chosen until the member picks one. Picking replaces the readers as a whole,
  // including names picked before.
  const group = computed({
    get() {
      const { group, maybeOthers } = writing.readers
      return maybeOthers && group === 'everybody' ? undefined : group
    },
    set: (chosen = 'everybody') => void (writing.readers = readersIn(chosen)),
  })
  // Picked names come first, with their count, as in "2 A、B". Otherwise the name of the group is
  // shown, or the label for unchanged settings when no group is chosen.
  const names = computed(() => {
    const { departments, members } = writing.readers
    const all = [...departments.map(({ name, dep_name }) => name || dep_name), ...members.map(memberName)]
    if (all.length) return `${all.length} ${all.join('、')}`
    return groups.value.find(({ value }) => value === group.value)?.name ?? unchanged
  })

  /** Tells whether the back end has taken it. */
  async function send(id: Id) {
    // Only true lets the writing be signed. Without a signature the result of this check stands in
    // for the reply, so a plain true further down means that nothing was sent.
    const isReady = await mayGoOut(step, false, isOnTop)
    const anonymous = isReady === true ? await sign() : undefined
    const reply =
      anonymous === undefined
        ? isReady
        : await deliver(step, bodyOf(writing), {
            fields: surveyFields,
            // Sends the departments and members too, which surveyFields leaves undefined because
            // records can't confirm them.
            send: () => setQuestionnaire({ ...settingsOf(writing, survey, id), anonymous }),
          })
    if (!reply || reply === true) return false
    if (!isOk(reply)) {
      // Away from this page a bare reason would be puzzling, so the message also says that
      // publishing failed and the content was kept.
      toast(isOnTop.value ? reasonOf(reply) : `未能发布，内容已保留：${reasonOf(reply)}`)
      return false
    }
    toast(infoOf(reply) || '发布成功')
    published(infoOf(reply))
    return true
  }

  return {
    ...step,
    isBusy,
    lacksSettings: lacksSettings(writing),
    offered,
    areNamed,
    groups,
    group,
    names,
    unchanged,

    publish: singly(async () => {
      const { id } = survey
      // Without an id the back end has no questionnaire to publish.
      if (isBusy.value || !id) return
      const problem = lacksReaders(writing)
      if (problem) return toast(problem)
      isBusy.value = true
      const isSent = await step.holdWhile(page, () => send(id))
      // Stays busy after a success, so a further tap can't publish the same questionnaire again.
      if (!isSent) isBusy.value = false
    }),
  }
}
