import {
  abandonCircle,
  type CircleRecord,
  createUpdateCircle,
  createUpdateCircleTwo,
  getCircleById,
  myCircles,
} from '@/api/forums'
import { type Id, isRefusal, partOf } from '@/api/reply'
import { ask } from '@/kit/dialogs'
import { phoneItem, storageKeys } from '@/kit/storage'
import { useForumWord } from '@/store/init'
import { backOrHome, landOn } from '@/store/wayfinding'
import { useComplaint } from '@/ui/fields/useComplaint'
import { doOnce } from '@/ui/doOnce'
import { orDone } from '@/ui/orDone'
import { sendChanges } from '@/ui/sendChanges'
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

/** What earlier versions called these fields. */
const formerNames = {
  title: 'slogan',
  summary: 'info',
  content: 'statute',
  logo: 'logoUrl',
  background: 'coverUrl',
  property: 'attribute',
}
type Kept = Partial<Record<'first' | 'writing', Record<string, unknown>>>
/** Gives the fields of forms that an earlier version has kept their present names. A month later none is left. */
function renameFields() {
  for (const key of storageKeys().filter(key => key.includes('packageA/circle/create-circle'))) {
    const item = phoneItem<Kept>(key)
    const { first = {}, writing = {}, ...kept } = { ...item.get() }
    if (!('slogan' in writing)) continue
    for (const form of [first, writing])
      for (const [name, former] of Object.entries(formerNames)) {
        form[name] = form[former]
        delete form[former]
      }
    item.set({ ...kept, first, writing })
  }
}

const words: Record<keyof CircleForm, string> = {
  name: '名称',
  title: '标语',
  pid: '分区',
  summary: '简介',
  content: '规约',
  logo: '图标',
  background: '封面',
  property: '属性',
  agreeArticle: '协议',
}

/** The form of a new circle, or of the given one. The phone keeps what was typed until it is sent. */
export function useCircleForm(circle: () => CircleRecord | undefined, agreement: () => string) {
  const id = circle()?.id
  const word = useForumWord()
  const { wrong, complain } = useComplaint<keyof CircleForm>()
  /** The fields that may not be empty, with what the member reads then. */
  const needed = new Map<keyof CircleForm, () => string>([
    ['title', () => `请输入${word.value}标语`],
    ['pid', () => `请选择${word.value}分区`],
    ['summary', () => `请输入${word.value}简介`],
    ['agreeArticle', () => `请先阅读并同意${agreement()}`],
  ])
  function isComplete(form: CircleForm) {
    for (const [field, complaint] of needed) if (!form[field]) return void complain(field, complaint())
    return true
  }

  const leave = () => (id ? backOrHome() : landOn('/packageA/circle/my-circle'))
  renameFields()
  const { form, sending, submit } = useFormUntilSent(`${id ?? 'new'}`, () => formOf(circle()), {
    send(form, known) {
      if (!isComplete(form)) return
      if (id)
        return sendChanges({
          known,
          own: form,
          words,
          now: () => partOf(getCircleById({ id }), formOf),
          send: ({ agreeArticle, ...fields }, open) => open(createUpdateCircleTwo)({ id, ...fields }),
        })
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
  const abandon = (id: Id) =>
    orDone(abandonCircle({ id }), async () => isRefusal(await getCircleById({ id })), '已放弃创建')
  const giveUp = useSubmit({ send: () => (id ? abandon(id) : undefined), sending, leave })

  return {
    form,
    /** What the form says above a field. */
    head: (field: keyof CircleForm) => ({
      title: word.value + words[field],
      required: needed.has(field),
      wrong: wrong.value === field && !form.value[field],
    }),
    confirm: submit,
    abandon: async () => (await ask({ content: `确定要放弃创建“${circle()?.name ?? ''}”吗？` })) && giveUp(),
  }
}
