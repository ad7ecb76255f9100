import type { Ref } from 'vue'
import { isAlike } from '@/api/alike'
import { threadInfo } from '@/api/posts'
import { userDraftDetail } from '@/api/publishing'
import type { EditablePost } from '@/api/records'
import { isLost, isOk, needsLogin, partOf, type Reply, wordsOf } from '@/api/reply'
import { forAsker } from '@/api/session'
import { ask, toast } from '@/kit/dialogs'
import { handed, handOver } from '@/store/opened'
import { postKinds } from '@/ui/publishing/postKinds'
import { chooseVersion } from '@/ui/sendChanges'
import { recordedWriting } from './questionnaire/draftSettings'
import { surveyFields } from './questionnaire/survey'
import type { OpenWriting } from './useWriting'
import { bodyOf, emptyWriting, type Writing } from './writing'

/** Whether the member is still in the editor. */
export type Here = Readonly<Ref<boolean>>

/** The post or draft that a writing changes, as the back end has it now. Nothing for a new one. */
function recordNow({ id, draft, kind }: Writing): Promise<Reply<EditablePost>> | undefined {
  if (id) return threadInfo({ thread_id: id })
  return draft && userDraftDetail({ id: draft.id, type: postKinds[kind].list })
}

/** The same as its editor would begin with it. */
export function writingNow(writing: Writing): Promise<Reply<Writing>> | undefined {
  const reply = recordNow(writing)
  return reply && partOf(reply, record => recordedWriting(record, writing.kind, !writing.id))
}

/** All that is sent of a writing, as far as records tell it: no price or bounty is of no kind, and a typed topic gets an id. */
export function sentFields({ draft, ...writing }: Writing) {
  const body = bodyOf(writing)
  const isPaid = [body.content_pay, body.picture_pay, body.file_pay].some(Number)
  return {
    ...body,
    ...(!isPaid && { pay_amount: undefined, pay_type: undefined, content_rate: undefined }),
    ...(!Number(body.award_score) && { award_score_type: undefined }),
    oid: undefined,
    topic: writing.topic?.title,
    ...surveyFields(writing),
  }
}

/** Call it once a part of the writing was saved: what the back end has now is no change from elsewhere. */
export async function noteSaved({ writing, first, follow, keep, isOver }: OpenWriting) {
  // A reload still finds it in the editor.
  keep()
  const reply = await recordNow(writing)
  if (!reply || !isOk(reply)) return
  // An editor that opens in the same way once more begins with it.
  if (handed('edited post', reply.data.id)) handOver('edited post', reply.data)
  // By now the member may be writing the next one.
  if (isOver()) return
  const record = recordedWriting(reply.data, writing.kind, !writing.id)
  // Of a questionnaire only the text was sent.
  if (writing.survey) follow(record)
  first.value = record
}

async function goesOnAnew(writing: Writing, isHere: Here) {
  const { survey } = writing
  if (!isHere.value) return void toast('这份草稿已在别处发布或删除，内容还没有发出')
  const content = `这份草稿已在别处发布或删除。继续的话，会作为新的内容提交${survey ? '，题目需要重新添加' : ''}。`
  if (!(await ask({ content, confirmText: '继续' }))) return false
  writing.draft = undefined
  if (survey) Object.assign(survey, { id: undefined, stored: undefined })
  return true
}

/**
 * Whether an edit or a draft may be sent. What was changed elsewhere since the editor has opened isn't overwritten
 * unseen: the member chooses. Whoever has left the editor by then isn't asked, and nothing is sent.
 */
export async function mayReplace(
  { writing, first, known, follow }: Pick<OpenWriting, 'writing' | 'first' | 'known' | 'follow'>,
  isHere: Here,
) {
  const reply = await forAsker(async () => writingNow(writing))
  if (!reply) return true
  // What belongs to somebody else is sent only as it is now.
  if (isLost(reply) || (!isOk(reply) && writing.isOthers)) return void toast(wordsOf(reply))
  // The back end itself says why a post can't be changed.
  if (!isOk(reply)) return !!writing.id || needsLogin(reply) || goesOnAnew(writing, isHere)

  const record = reply.data
  const { sent = {} } = known.value
  const begun = { ...emptyWriting(writing.kind), ...first.value }
  /** Goods are sold, and members rename themselves: only what would be sent otherwise is an edit. */
  const isOther = (field: keyof Writing, { [field]: known }: Partial<Writing>) =>
    !isAlike(sentFields({ ...record, [field]: known }), sentFields(record))
  const versions = [writing, begun, { ...begun, ...sent }]
  const clashes = follow(record).filter(field => versions.every(known => isOther(field, known)))
  if (clashes.length && !isHere.value) return void toast('内容已在别处修改过，您的修改还没有发出')
  const chosen = clashes.length ? await chooseVersion('内容') : 'mine'
  if (!chosen) return false
  if (chosen === 'latest')
    for (const field of clashes)
      // The pages of a questionnaire hold this object itself.
      if (field === 'survey') Object.assign(writing.survey ?? {}, record.survey)
      else Object.assign(writing, { [field]: record[field] })
  first.value = record
  return chosen === 'mine'
}
