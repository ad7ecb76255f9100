import type { DraftKind } from '@/api/publishing'
import type { InitConfig } from '@/api/initConfig'
import { isFilm, isShortPost } from '@/api/recordRules'
import type { Numeric, UserPower, WritingKind } from '@/api/records'
import { type Flag, isOn } from '@/api/reply'
import { hasVideos } from '@/store/init'

type Community = Pick<InitConfig, 'community'>
export type Site = Community &
  Pick<InitConfig, 'questionConfig' | 'tencent_video_is_open' | 'ali_video_is_open'>

interface PostKind {
  /** Lists of posts and of drafts are asked for by this word. */
  list: DraftKind
  /** What the site's settings call it. */
  sign: string
  name: string
  /** The setting with the site's own name for it. */
  ownName?: 'com_thread_name' | 'weibo_name' | 'video_name'
  right: (member: UserPower) => Flag | undefined
  /** What members without the right are told; missing where only the back end tells them. */
  refusal?: string
  /** Whether the site takes it; usually it does. */
  isOpen?: (site: Site) => boolean
  /** Pages of `/packageE/publish`. */
  editor: 'publish' | 'weibo' | 'video' | 'quiz' | 'questionnaire/questionnaire'
  settings: `${'publish' | 'weibo' | 'video' | 'quiz'}-setting`
  /** The back end has one set of rights for posts, one for short posts, and so on. */
  rights: number
}

/** All that members write. The numbers stand in addresses and settings, too. */
export const postKinds: Record<WritingKind, PostKind> = {
  1: {
    list: 'post',
    sign: 'thread',
    name: '帖子',
    ownName: 'com_thread_name',
    right: ({ send_thread }) => send_thread,
    refusal: '您暂无发帖权限',
    editor: 'publish',
    settings: 'publish-setting',
    rights: 1,
  },
  2: {
    list: 'weibo',
    sign: 'weibo',
    name: '动态',
    ownName: 'weibo_name',
    right: ({ send_weibo }) => send_weibo,
    refusal: '您暂无发动态权限',
    editor: 'weibo',
    settings: 'weibo-setting',
    rights: 2,
  },
  6: {
    list: 'video',
    sign: 'video',
    name: '视频',
    ownName: 'video_name',
    right: ({ send_video }) => send_video,
    refusal: '您暂无发视频权限',
    isOpen: hasVideos,
    editor: 'video',
    settings: 'video-setting',
    rights: 3,
  },
  11: {
    list: 'question',
    sign: 'questionnaire',
    name: '问卷',
    right: ({ questionnaire_power }) => questionnaire_power?.send,
    editor: 'questionnaire/questionnaire',
    settings: 'quiz-setting',
    rights: 2,
  },
  12: {
    list: 'answer',
    sign: 'answer',
    name: '问题',
    right: ({ sendQuestion }) => sendQuestion,
    refusal: '您暂无发问题权限',
    isOpen: ({ questionConfig }) => isOn(questionConfig?.vyapi_send_question_open),
    editor: 'quiz',
    settings: 'quiz-setting',
    rights: 12,
  },
}
export const writingKinds: WritingKind[] = [1, 2, 6, 11, 12]

/** The kind that an address or a setting names by its number. */
export const writingKindOf = (number: unknown) => writingKinds.find(kind => kind === parseInt(String(number)))

export const kindOfPost = (post: { type: Numeric; is_weibo?: Flag }) =>
  isShortPost(post) ? 2 : (writingKindOf(post.type) ?? 1)

export const editorOf = (kind: WritingKind) => `/packageE/publish/${postKinds[kind].editor}` as const

/** The name of a kind, in the site's words or else the usual ones. */
export function kindName(kind: WritingKind, { community }: Community, usual = postKinds[kind].name) {
  const { ownName } = postKinds[kind]
  return (ownName && community[ownName]) || usual
}

/** Kinds that the site has. */
export const kindsOfSite = (site: Site) => writingKinds.filter(kind => !isFilm({ kind }) || hasVideos(site))

export function mayPublish(kind: WritingKind, member: UserPower, site: Site) {
  const { right, isOpen } = postKinds[kind]
  return isOn(right(member)) && (isOpen?.(site) ?? true)
}

/** Why the member can't go on to the editor, if it is known beforehand. */
export const refusalOf = (kind: WritingKind, member: UserPower) =>
  isOn(postKinds[kind].right(member)) ? undefined : postKinds[kind].refusal
