import { isNamed, type Byline, writerOf } from '@/api/nameless'
import type { QuestionFields } from '@/api/questions'
import type { ThreadFields } from '@/api/publishing'
import {
  attachmentName,
  isArticle,
  isFilm,
  isQuestion,
  isQuestionnaire,
  isShortPost,
} from '@/api/recordRules'
import type { EditablePost, GoodsRecord, Numeric, PaySet, SelectedForum, WritingKind } from '@/api/records'
import { type Id, isOn, isSameId } from '@/api/reply'
import { getUserId } from '@/api/session'
import type { Mentions } from '@/features/community/comment-box'
import { systemName } from '@/kit/device'
import { type PictureEntry, storedPaths } from '@/ui/pictures/usePictureUploads'
import type { Sent } from '@/ui/publishing/sendOnce'
import { flag, idsOf, uidsOf } from './fields'
import { groupOf, readerFields, type Readers, readersIn } from './readers'
import { emptySurvey, type Survey, surveyWritingOf } from './questionnaire/survey'

/** A file to be sent. It hasn't arrived as long as it has a local address. */
export interface Upload {
  local?: string
  /** 0 to 100. */
  progress?: number
  /** The sending has failed: the member may try again. */
  failed?: boolean
}

export interface PickedFile extends Upload {
  id: Id
  /** With its extension. */
  name: string
  /** Bytes. */
  size: Numeric
}

interface Recording extends Upload {
  id: Id
  url: string
  /** Seconds. */
  time: number
}

interface PickedVideo extends Recording {
  cover: string
}

/** A bounty. It keeps its kind when the amount is cleared. */
export interface Reward {
  score?: Numeric
  /** The kind of points, or 10000 for tokens. */
  id: Id
  name: string
}

/** All that a member writes and picks for one post, of whatever kind. Editors, pickers and settings change it in place. */
export interface Writing extends Mentions {
  kind: WritingKind
  /** The published post that is edited. */
  id?: Id
  /** The author of that post, who may be somebody else. */
  author?: Id
  /** It is somebody else's, and corrected by a moderator: see `authorsOwn.ts`. */
  isOthers?: boolean
  /** The time of the post's last change before this edit. */
  version?: Numeric
  /** The draft from which this writing goes on. */
  draft?: { id: Id; status?: Numeric }
  /** The system of the phone on which it was written. */
  from: string

  title: string
  /** HTML in a post, plain text in all others. Empty when there is nothing to read or see. */
  content: string
  cover: string
  /** "big_cover" or "left_and_right". */
  cover_mode: string
  /** Missing until a first one is picked. */
  pictures?: PictureEntry[]
  video?: PickedVideo
  voice?: Recording
  files: PickedFile[]
  goods: GoodsRecord[]
  /** Columns of the school. */
  columns: GoodsRecord[]

  /** To be changed by `chooseForum`. */
  forum: SelectedForum
  /** Without an id when the topic was typed. */
  topic?: { id?: Id; title: string }

  readers: Readers
  isNameless: boolean
  takesNamelessComments: boolean
  closesComments: boolean
  takesTips: boolean
  /** Tells the readers with a push message. */
  pushes: boolean
  pay_set: PaySet
  /** What was sent and got no answer: the back end may have taken it. */
  unanswered?: Sent & {
    body: Body
    /** Only earlier versions have kept here what went out. */
    writing?: Partial<Writing>
  }

  /** Where a video comes from; `content` names the source. */
  declaration?: { id: number; label: string; content?: string }

  /** What a question promises for the best answer. */
  selectedReward?: Reward
  /** What the published question has promised so far. */
  promised?: Reward
  /** Only in a questionnaire. */
  survey?: Survey
}

/** Where a writing comes from, and how far it has gone. All else is what its editor shows. */
export type Origin = 'id' | 'author' | 'isOthers' | 'version' | 'draft' | 'promised' | 'unanswered'

/** A mention of everybody in the chosen forum. */
export const everybody = -1

export const emptyWriting = (kind: WritingKind): Writing => ({
  kind,
  from: systemName,
  title: '',
  content: '',
  cover: '',
  cover_mode: '',
  files: [],
  goods: [],
  columns: [],
  forum: { fid: '', fname: '', tid: '', tname: '' },
  at_user: [],
  at_department: [],
  readers: readersIn('everybody'),
  isNameless: false,
  takesNamelessComments: false,
  closesComments: false,
  takesTips: false,
  pushes: false,
  pay_set: {},
  survey: isQuestionnaire({ kind }) ? emptySurvey() : undefined,
})

/** Changes the forum, or clears it. A mention of all members goes with the old forum. */
export function chooseForum(writing: Writing, chosen?: Partial<SelectedForum>) {
  const isOther = !isSameId(chosen?.fid ?? '', writing.forum.fid)
  writing.forum = { fid: '', fname: '', tid: '', tname: '', ...chosen }
  if (isOther) writing.at_user = writing.at_user.filter(({ uid }) => Number(uid) !== everybody)
}

const listOf = <Item>(list: Item[] | string | number | undefined) => (Array.isArray(list) ? list : [])

/** Whether somebody else has written a post. Of a nameless one of the member's own, only `is_me` tells. */
const isOthers = (post: EditablePost) => !isOn(post.is_me) && !isSameId(writerOf(post), getUserId())

/** Turns a post or draft of the back end into a writing. */
export function writingOf(record: EditablePost, kind: WritingKind, isDraft: boolean): Writing {
  const forum = [record.forum ?? []].flat()[0]
  const pictures = listOf(record.image).map(picture =>
    typeof picture === 'string' ? picture : picture.image,
  )
  const { statement, statement_value = '', statement_content } = record.statement ?? {}
  const award = record.answer && record.answer.award
  const reward = award && {
    score: award.award_score,
    id: record.award_score_type ?? '',
    name: award.award_type ?? '',
  }
  const own: Pick<Writing, Origin> = isDraft
    ? { draft: { id: record.id, status: record.status } }
    : { id: record.id, author: writerOf(record), isOthers: isOthers(record), promised: reward || undefined }
  // Each part has to be named, also one that may be missing: an edit would delete what is forgotten here.
  const writing: Writing & Record<Exclude<keyof Writing, Origin>, unknown> = {
    ...own,
    kind,
    survey: undefined,
    from: (own.isOthers && record.from) || systemName,
    version: record.update_time,
    // Drafts tell it in a field of their own, but not those of all kinds.
    isNameless: !isNamed(record) || isOn(record.is_anonymity),
    title: record.title ?? '',
    content: record.content ?? '',
    cover: Number(record.cover) === 0 ? '' : (record.cover ?? ''),
    cover_mode: record.cover_mode ?? '',
    pictures: pictures.length
      ? pictures.map(path => ({ filePath: path, src: { path, url: path } }))
      : undefined,
    // The cloud may still be working on the film, and have no address for it yet.
    video:
      record.video_url || !isSameId(record.video_id ?? 0, 0)
        ? {
            id: record.video_id ?? '',
            url: record.video_url ?? '',
            cover: record.video_cover ?? '',
            time: Number(record.video_time) || 0,
          }
        : undefined,
    voice: record.audio_url
      ? { id: record.audio_id ?? '', url: record.audio_url, time: Number(record.audio_time) || 0 }
      : undefined,
    files: listOf(record.file).map(file => ({
      id: file.id,
      name: attachmentName(file),
      size: file.size ?? 0,
    })),
    goods: listOf(record.product_id).flatMap(([goods]) => goods ?? []),
    columns: listOf(record.column_id).flatMap(([column]) => column ?? []),
    forum: forum
      ? {
          fid: forum.id,
          fname: forum.name,
          logo: forum.logo,
          tid: record.class_id || '',
          tname: record.class_name ?? record.class_names ?? '',
        }
      : emptyWriting(kind).forum,
    topic:
      record.topic?.[0] || Number(record.oid)
        ? { id: Number(record.oid) || undefined, title: record.topic?.[0] ?? '' }
        : undefined,
    at_user: listOf(record.at_user).filter(({ uid }) => uid),
    at_department: listOf(record.at_department).filter(({ id }) => id),
    readers: {
      group: groupOf('post', record.look_jurisdiction),
      members: listOf(record.see_user),
      departments: listOf(record.see_department),
    },
    takesNamelessComments: isOn(record.is_support_reply_nameless),
    closesComments: Number(record.is_close_comment ?? 1) === 0,
    takesTips: isOn(record.reward_open),
    pushes: isOn(record.send_message),
    pay_set: record.pay_set ?? {},
    declaration: Number(statement)
      ? { id: Number(statement), label: statement_value, content: statement_content }
      : undefined,
    selectedReward: reward || undefined,
  }
  return isQuestionnaire(writing) ? surveyWritingOf(writing, record) : writing
}

type Signed = Pick<ThreadFields, 'is_nameless' | 'is_anonymity'>
export type Body = Omit<ThreadFields & QuestionFields, keyof Signed>

/** What is sent of a writing to publish it or save it as a draft, `signed` by its author. */
export function bodyOf(writing: Writing, isDraft = false): Body {
  const { kind, forum, topic, video, voice, pay_set: pay, declaration } = writing
  const isLong = isArticle(writing)
  const isShort = isShortPost(writing)
  const { selectedReward: reward = { score: '', id: '' } } = writing
  return {
    id: writing.id,
    uid: writing.author ?? '',
    draft: isDraft ? 1 : writing.draft ? '2' : 0,
    draft_id: writing.draft?.id,
    from: writing.from,

    type: isShort ? 1 : kind,
    is_weibo: isShort || isQuestion(writing) ? 1 : undefined,
    title: isShort ? undefined : writing.title.trim(),
    content: isLong ? writing.content : writing.content.trim(),
    // The pictures of a long post are in its text.
    image: isLong ? undefined : writing.pictures && JSON.stringify(storedPaths(writing.pictures)),
    ...(isLong && { cover: writing.cover, cover_mode: writing.cover_mode }),
    ...(isFilm(writing) && {
      video_id: video?.id ?? '',
      video_url: video?.url ?? '',
      video_cover: video?.cover ?? '',
      video_time: video?.time ?? '',
      statement: declaration?.id,
      statement_content: declaration?.id === 4 ? declaration.content : '',
    }),
    ...(!isFilm(writing) && {
      audio_id: voice?.id ?? '',
      audio_url: voice?.url ?? '',
      audio_time: Math.floor(voice?.time ?? 0),
    }),
    product_id: idsOf(writing.goods) || undefined,
    column_id: idsOf(writing.columns) || undefined,

    fid: forum.fid,
    class_id: forum.tid,
    oid: topic?.id ?? '0',
    topic: topic && !topic.id ? topic.title : '',
    ...(writing.at_user.length + writing.at_department.length && {
      is_at: 1,
      at_user: uidsOf(writing.at_user),
      at_department: idsOf(writing.at_department),
    }),

    ...readerFields(writing.readers),
    send_message: flag(writing.pushes),
    is_support_reply_nameless: flag(writing.takesNamelessComments),
    is_close_comment: flag(!writing.closesComments),
    ...(isQuestion(writing)
      ? {
          award_score: reward.score,
          award_score_type: reward.id,
        }
      : {
          file_data: idsOf(writing.files),
          reward_open: flag(writing.takesTips),
          content_pay: pay.content_pay ?? false,
          content_rate: pay.content_rate ?? 0,
          file_pay: pay.file_pay ?? false,
          picture_pay: pay.picture_pay ?? false,
          pay_type: pay.pay_type ?? '',
          pay_amount: pay.pay_amount ?? '',
        }),
  }
}

export const signed = (body: Body, byline: Byline) => ({
  ...body,
  is_nameless: byline,
  // A question has no such field.
  is_anonymity: isQuestion(body) ? undefined : byline,
})

/** What "发布" still has to wait for, in words. */
export function unsentPart({ pictures = [], files, voice, video }: Writing) {
  const parts: [name: string, isUnsent: boolean, hasFailed: boolean][] = [
    ['图片', pictures.some(({ src }) => !src), pictures.some(({ failed }) => failed)],
    ['附件', files.some(({ local }) => local), files.some(({ failed }) => failed)],
    ['语音', !!voice?.local, !!voice?.failed],
    ['视频', !!video?.local, !!video?.failed],
  ]
  for (const [name, isUnsent, hasFailed] of parts) {
    if (hasFailed) return `${name}上传失败，请重试或删除`
    if (isUnsent) return `${name}正在上传中，请稍候...`
  }
}
