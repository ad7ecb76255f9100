import { abandonCircle, type CircleRecord, createUpdateCircle, myCircles } from '@/api/forums'
import { partOf } from '@/api/reply'
import { ask } from '@/kit/dialogs'
import { useForumWord } from '@/store/init'
import { backOrHome, landOn } from '@/store/wayfinding'
import { useComplaint } from '@/ui/fields/useComplaint'
import { doOnce } from '@/ui/doOnce'
import { useFormUntilSent, useSubmit } from '@/ui/useFormUntilSent'

const formOf = (circle?: CircleRecord) => ({
  name: circle?.name ?? '',
  slogan: circle?.title ?? '',
  /** The chosen class. */
  pid: circle?.pid ?? '',
  info: circle?.summary ?? '',
  statute: circle?.content ?? '',
  logoUrl: circle?.logo ?? '',
  coverUrl: circle?.background ?? '',
  /** "0" free to join, "1" newcomers are reviewed, "2" by invitation. */
  attribute: String(circle?.property ?? 0),
  agreeArticle: !!circle,
})
type CircleForm = ReturnType<typeof formOf>

/** The form of a new circle, or of the given one. The phone keeps what was typed until it is sent. */
export function useCircleForm(circle: () => CircleRecord | undefined, agreement: () => string) {
  const id = circle()?.id
  const word = useForumWord()
  const { wrong, complain } = useComplaint<keyof CircleForm>()
  function isComplete({ slogan, pid, info, agreeArticle }: CircleForm) {
    if (!slogan) void complain('slogan', `请输入${word.value}标语`)
    else if (!pid) void complain('pid', `请选择${word.value}分区`)
    else if (!info) void complain('info', `请输入${word.value}简介`)
    else if (!agreeArticle) void complain('agreeArticle', `请先阅读并同意${agreement()}`)
    else return true
    return false
  }

  const leave = () => (id ? backOrHome() : landOn('/packageA/circle/my-circle'))
  const { form, isTaken, drop, submit } = useFormUntilSent(`${id ?? 'new'}`, () => formOf(circle()), {
    send(form) {
      if (!isComplete(form)) return
      const fields = {
        name: form.name,
        title: form.slogan,
        pid: form.pid,
        summary: form.info,
        content: form.statute,
        logo: form.logoUrl,
        background: form.coverUrl,
        property: form.attribute,
      }
      if (id) return createUpdateCircle({ id, ...fields })
      return doOnce('circle', {
        what: fields,
        traces: () => partOf(myCircles(), circles => circles.map(({ id }) => id)),
        isRefusedTwice: true,
        send: () => createUpdateCircle(fields),
      })
    },
    leave,
    told: () => (id ? '修改成功' : undefined),
  })
  const giveUp = useSubmit({ send: () => (id ? abandonCircle({ id }) : undefined), drop, leave })

  return {
    form,
    wrong,
    isTaken,
    confirm: submit,
    abandon: async () => (await ask({ content: `确定要放弃创建“${circle()?.name ?? ''}”吗？` })) && giveUp(),
  }
}
