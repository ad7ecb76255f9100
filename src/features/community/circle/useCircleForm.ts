import { computed, ref } from 'vue'
import { abandonCircle, type CircleRecord, createUpdateCircle } from '@/api/forums'
import { type Id, infoOf, isOk, reasonOf, type Reply } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { useForumWord } from '@/store/init'
import { useKeptWriting } from '@/store/keptWriting'
import { backOrHome, landOn } from '@/store/wayfinding'
import { answered } from '@/ui/answered'
import { useComplaint } from '@/ui/fields/useComplaint'
import { checkContentViolation } from '@/ui/publishing/contentViolation'
import { useGoingOn } from '@/ui/useGoingOn'
import { singly } from '@/ui/singly'

interface CircleForm {
  name: string
  slogan: string
  /** The chosen class. */
  pid: Id
  info: string
  statute: string
  logoUrl: string
  coverUrl: string
  /** "0" free to join, "1" newcomers are reviewed, "2" by invitation. */
  attribute: string
  agreeArticle: boolean
}

const formOf = (circle?: CircleRecord): CircleForm => ({
  name: circle?.name ?? '',
  slogan: circle?.title ?? '',
  pid: circle?.pid ?? '',
  info: circle?.summary ?? '',
  statute: circle?.content ?? '',
  logoUrl: circle?.logo ?? '',
  coverUrl: circle?.background ?? '',
  attribute: String(circle?.property ?? 0),
  agreeArticle: !!circle,
})

const fieldsOf = (form: CircleForm) => ({
  name: form.name,
  title: form.slogan,
  pid: form.pid,
  summary: form.info,
  logo: form.logoUrl,
  background: form.coverUrl,
  content: form.statute,
  property: form.attribute,
})

/** The form of a new circle, or of the given one. What was typed stays on the phone until it was taken. */
export function useCircleForm(circle: CircleRecord | undefined, agreement: () => string) {
  const word = useForumWord()
  const name = `circle-${circle?.id ?? 'new'}`
  const { writing, open, drop } = useKeptWriting<CircleForm>()
  open(name, formOf(circle))
  /** It still shows when it was sent and is no longer kept. */
  const form = computed<CircleForm>(before => writing.value ?? before ?? formOf(circle))

  const { wrong, complain } = useComplaint<keyof CircleForm>()
  function isComplete({ slogan, pid, info, agreeArticle }: CircleForm) {
    if (!slogan) void complain('slogan', `请输入${word.value}标语`)
    else if (!pid) void complain('pid', `请选择${word.value}分区`)
    else if (!info) void complain('info', `请输入${word.value}简介`)
    else if (!agreeArticle) void complain('agreeArticle', `请先阅读并同意${agreement()}`)
    else return true
    return false
  }

  /** The back end has taken it. */
  const isOver = ref(false)
  const goOn = useGoingOn()

  async function send(call: Promise<Reply>, success?: string) {
    const reply = await answered(call)
    if (!isOk(reply)) return checkContentViolation(reply) || toast(reasonOf(reply))
    toast(success ?? infoOf(reply))
    drop(name)
    isOver.value = true
    goOn(() => (circle ? backOrHome() : landOn('/packageA/circle/my-circle')))
  }

  return {
    form,
    wrong,
    isOver,
    confirm: singly(async () => {
      if (!isComplete(form.value)) return
      const fields = fieldsOf(form.value)
      if (circle) await send(createUpdateCircle({ id: circle.id, ...fields }), '修改成功')
      else await send(createUpdateCircle(fields))
    }),
    abandon: singly(async () => {
      if (circle && (await ask({ content: `确定要放弃创建“${circle.name}”吗？` })))
        await send(abandonCircle({ id: circle.id }))
    }),
  }
}
