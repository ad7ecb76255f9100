import type { Ref } from 'vue'
import { isAlike } from '@/api/alike'
import { threadInfo } from '@/api/posts'
import { userDraftDetail } from '@/api/publishing'
import type { EditablePost } from '@/api/records'
import { isLost, isOk, needsLogin, type Reply, wordsOf } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { changedFields } from '@/store/mergeChanges'
import { handed, handOver } from '@/store/opened'
import { postKinds } from '@/ui/publishing/postKinds'
import { chooseVersion } from '@/ui/sendChanges'
import { recordedWriting } from './questionnaire/draftSettings'
import { settingsOf, surveyTextOf } from './questionnaire/survey'
import type { OpenWriting } from './useWriting'
import { bodyOf, type Writing } from './writing'

/** Whether the member is still in the editor. */
type Here = Readonly<Ref<boolean>>

/** The post or draft that a writing changes, as the back end has it now. Nothing for a new one. */
async function recordNow({ id, draft, kind }: Writing): Promise<Reply<EditablePost> | undefined> {
  if (id) return threadInfo({ thread_id: id })
  return draft && userDraftDetail({ id: draft.id, type: postKinds[kind].list })
}

/** All that is sent of a writing. The back end gives a typed topic an id, and a chosen time seconds. */
const sentOf = ({ survey, ...writing }: Writing) => [
  { ...bodyOf(writing), oid: undefined, topic: writing.topic?.title },
  survey && surveyTextOf({ ...writing, survey }),
  survey && { ...settingsOf(writing, survey, survey.id ?? 0), end_time: survey.end_time_show.slice(0, 16) },
]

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
 * What this phone knows of a post or draft: the record with which the edit began, with all that the back end has taken
 * from here since, answered or not. Whatever else the record has now was changed elsewhere.
 */
function knownOf(
  writing: Writing,
  first: Partial<Writing>,
  record: Writing,
  isOther: (part: Partial<Writing>) => boolean,
): Partial<Writing> {
  // Until now it was new, or a draft: this editor itself has saved or published it.
  const isOwn = !(writing.id ? first.id : first.draft)
  const sent = writing.unanswered?.writing
  if (!sent || (isOwn && !writing.id)) return isOwn ? record : first
  const taken = changedFields(isOwn ? {} : first, sent).filter(field => !isOther({ [field]: sent[field] }))
  return { ...(isOwn ? sent : first), ...Object.fromEntries(taken.map(field => [field, record[field]])) }
}

/**
 * Whether an edit or a draft may be sent. What was changed elsewhere since the editor has opened isn't overwritten
 * unseen: the member chooses. Whoever has left the editor by then isn't asked, and nothing is sent.
 */
export async function mayReplace(
  { writing, first, follow }: Pick<OpenWriting, 'writing' | 'first' | 'follow'>,
  isHere: Here,
) {
  const reply = await recordNow(writing)
  if (!reply) return true
  // What belongs to somebody else is sent only as it is now.
  if (isLost(reply) || (!isOk(reply) && writing.isOthers)) return void toast(wordsOf(reply))
  // The back end itself says why a post can't be changed.
  if (!isOk(reply)) return !!writing.id || needsLogin(reply) || goesOnAnew(writing, isHere)

  const record = recordedWriting(reply.data, writing.kind, !writing.id)
  /** Goods are sold, and members rename themselves: only what would be sent otherwise is an edit. */
  const isOther = (part: Partial<Writing>) => !isAlike(sentOf({ ...record, ...part }), sentOf(record))
  first.value = knownOf(writing, first.value, record, isOther)
  const clashes = follow(record).filter(
    field => isOther({ [field]: first.value[field] }) && isOther({ [field]: writing[field] }),
  )
  if (!clashes.length) return true
  if (!isHere.value) return void toast('内容已在别处修改过，您的修改还没有发出')

  const chosen = await chooseVersion('内容')
  if (!chosen) return false
  if (chosen === 'latest') for (const field of clashes) Object.assign(writing, { [field]: record[field] })
  first.value = record
  return chosen === 'mine'
}
