import { abandonCircle, type CircleRecord, createUpdateCircle, getCircleById, myCircles } from '@/api/forums'
import { type Id, isOk, partOf } from '@/api/reply'
import { ask } from '@/kit/dialogs'
import { useForumWord } from '@/store/init'
import { mergeChanges } from '@/store/mergeChanges'
import { backOrHome, landOn } from '@/store/wayfinding'
import { useComplaint } from '@/ui/fields/useComplaint'
import { doOnce } from '@/ui/doOnce'
import { useFormUntilSent, useSubmit } from '@/ui/useFormUntilSent'

/** What is sent, under the names of the call, and the member's agreement. */
export const formOf = (circle?: CircleRecord) => ({
  name: circle?.name ?? '',
  title: circle?.title ?? '',
  pid: circle?.pid ?? '',
  summary: circle?.summary ?? '',
  content: circle?.content ?? '',
  logo: circle?.logo ?? '',
  background: circle?.background ?? '',
  property: String(circle?.property ?? 0),
  agreeArticle: !!circle,
})
type CircleForm = ReturnType<typeof formOf>

/** The form of a new circle, or of the given one. The phone keeps what was typed until it is sent. */
export function useCircleForm(circle: () => CircleRecord | undefined, agreement: () => string) {
  const id = circle()?.id
  const word = useForumWord()
  const { wrong, complain } = useComplaint<keyof CircleForm>()
  function isComplete({ title, pid, summary, agreeArticle }: CircleForm) {
    if (!title) void complain('title', `请输入${word.value}标语`)
    else if (!pid) void complain('pid', `请选择${word.value}分区`)
    else if (!summary) void complain('summary', `请输入${word.value}简介`)
    else if (!agreeArticle) void complain('agreeArticle', `请先阅读并同意${agreement()}`)
    else return true
    return false
  }

  /** All fields go out, but others may have changed the circle since: only what differs from `first` is the member's. */
  async function change(id: Id, first: CircleForm, own: CircleForm) {
    const now = await getCircleById({ id })
    if (!isOk(now)) return now
    const { form, clashes } = mergeChanges(formOf(now.data), first, own)
    const content = `“${first.name}”的同一处内容已在别处修改过，继续会覆盖那里的修改`
    if (clashes.length && !(await ask({ content, confirmText: '继续' }))) return
    const { agreeArticle, ...fields } = form
    return createUpdateCircle({ id, ...fields })
  }

  const leave = () => (id ? backOrHome() : landOn('/packageA/circle/my-circle'))
  const { form, sending, submit } = useFormUntilSent(`${id ?? 'new'}`, () => formOf(circle()), {
    send(form) {
      if (!isComplete(form)) return
      if (id) return change(id, formOf(circle()), form)
      const { agreeArticle, ...fields } = form
      return doOnce('circle', {
        traces: () => partOf(myCircles(), circles => circles.map(({ id }) => id)),
        isHarmless: true,
        send: () => createUpdateCircle(fields),
      })
    },
    leave,
    told: () => (id ? '修改成功' : undefined),
  })
  const giveUp = useSubmit({ send: () => (id ? abandonCircle({ id }) : undefined), sending, leave })

  return {
    form,
    wrong,
    confirm: submit,
    abandon: async () => (await ask({ content: `确定要放弃创建“${circle()?.name ?? ''}”吗？` })) && giveUp(),
  }
}
