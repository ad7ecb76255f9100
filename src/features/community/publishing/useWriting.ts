import { computed, effectScope, inject, type InjectionKey, onBeforeUnmount, provide, ref, watch } from 'vue'
import type { Id } from '@/api/reply'
import type { Route } from '@/kit/route'
import { useInit } from '@/store/init'
import { isShortPost } from '@/api/recordRules'
import type { WritingKind } from '@/api/records'
import { forAsker, getUserId } from '@/api/session'
import { backOrHome } from '@/store/wayfinding'
import { writingKindOf } from '@/ui/publishing/postKinds'
import { type Query, toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { isAtHand } from '@/kit/files'
import { type Page, push, redirect, topPage } from '@/kit/navigation'
import { onPageHide, onPageShow, usePage } from '@/kit/page'
import { dropWriting, keptWriting, useWritingUntilSent } from '@/store/keptWriting'
import { changedFields, snapshot } from '@/store/mergeChanges'
import { handed, takeHanded, takeNote } from '@/store/opened'
import { leaveToAuthor } from './authorsOwn'
import { recordedWriting } from './questionnaire/draftSettings'
import { useNamelessRule } from './useNamelessRule'
import { chooseForum, emptyWriting, type Writing } from './writing'

export type OpenWriting = ReturnType<typeof openWriting>

/** Removes files that were picked in an earlier run of the app and never sent: they are lost. */
function removeLostFiles(writing: Writing) {
  const isThere = ({ local }: { local?: string }) => !local || isAtHand(local)
  writing.pictures = writing.pictures?.filter(({ src, filePath }) => src || isAtHand(filePath))
  writing.content = writing.content.replace(/<img[^>]+src="(blob:[^"]+)[^>]*>/g, (image, local: string) =>
    isAtHand(local) ? image : '',
  )
  writing.files = writing.files.filter(isThere)
  if (writing.voice && !isThere(writing.voice)) writing.voice = undefined
  if (writing.video && !isThere(writing.video)) writing.video = undefined
}

/** The name of a writing. It begins with the number of its kind. */
type Name = `${number}-${string}`
const isName = (name = ''): name is Name => /^\d+-/.test(name)
export const isNew = (name: Name) => name.includes('-new-')

/** `record` is missing for a new writing, and after a reload: then it goes on with what the phone has. */
function openWriting(name: Name, record?: Writing) {
  const before = keptWriting<Writing>(name)
  const start = record ?? { ...emptyWriting(writingKindOf(name) ?? 1), ...before?.first }
  const kept = useWritingUntilSent<Writing>()
  kept.open(name, start)
  const writing = kept.writing.value ?? start
  leaveToAuthor(writing, start)
  kept.known.value.sent ??= writing.unanswered?.writing
  /** What the member has made of it: an attempt to send it is no change. */
  const now = () => JSON.stringify({ ...writing, unanswered: undefined })
  /** Takes over what was changed elsewhere, unless the member has changed it, too: gives what both have changed. */
  function follow(record: Writing) {
    const { survey } = writing
    leaveToAuthor(writing, record)
    const clashes = kept.open(name, record)
    // The pages of a questionnaire hold this object itself.
    if (survey && writing.survey && survey !== writing.survey)
      writing.survey = Object.assign(survey, writing.survey)
    return clashes
  }
  if (before) {
    const found = now()
    removeLostFiles(writing)
    if (now() !== found) toast('未上传完的内容已失效，请重新添加')
  }
  const wasChanged =
    !!before && changedFields(kept.first.value, writing).some(field => field !== 'unanswered')
  // What got no answer was taken as it is, or the member has undone it.
  if (record?.id && !wasChanged) writing.unanswered = kept.known.value.sent = undefined

  let settled = wasChanged ? '' : now()
  const isOver = ref(false)
  /** Another window has paid for it, or has logged the member out. */
  const isEndedElsewhere = computed(() => !isOver.value && kept.writing.value !== writing)
  const isSending = ref(false)
  let sender: Page | undefined
  return {
    name,
    /** The name of this writing alone, which the next one for the same thing doesn't have. */
    id: kept.id(),
    /** Editors change it in place. */
    writing,
    ...useNamelessRule(writing),
    wasKept: !!before,
    /** The editor has opened with an earlier edit of a published post, which was never sent. */
    isOldEdit: wasChanged && !!writing.id,
    /** Whether there are changes that the member would lose. */
    isChanged: () => now() !== settled,
    /** Marks the present state as saved, so that it can be left without a question. */
    settle() {
      settled = now()
      kept.first.value = writing
    },
    follow,
    first: kept.first,
    known: kept.known,
    /** Notes what goes out now, and at the end that nothing is on its way any more. */
    note(sent?: Writing['unanswered']) {
      writing.unanswered = sent
      const changes = changedFields(kept.first.value, writing).filter(field => field !== 'unanswered')
      kept.known.value.sent = sent && snapshot(writing, changes)
      kept.keep()
    },
    /** Stores the writing on the phone at once. */
    keep: kept.keep,
    /** Forgets the writing, which was sent or given up. */
    drop() {
      isOver.value = true
      settled = now()
      kept.drop(name)
    },
    isOver: () => isOver.value || isEndedElsewhere.value,
    isEndedElsewhere,
    /** Whether this editor has sent the writing: then it leads the member on by itself. */
    isFrom: (editor: Page) => sender === editor,
    isSending,
    /** Runs a call that sends the writing. Until the answer comes, the writing outlives its editor. */
    async holdWhile<Answer>(editor: Page, task: () => Promise<Answer>) {
      sender = editor
      isSending.value = true
      kept.setOut(isNew(name))
      try {
        return await forAsker(task)
      } finally {
        kept.setOut(false)
        isSending.value = false
      }
    },
    /** Opens a page that changes this writing, which gets it by `useOpenWriting`. */
    openPage: (page: `/${Route}`, query: Query = {}) => push(toAddress(page, { ...query, writing: name })),
  }
}

/** The open writings by member and name. An editor and the pages above it share one. */
const openOnes = new Map<string, Shared>()
interface Shared {
  opened: OpenWriting
  users: number
  /** Closes the writing when no page uses it any more. */
  release: () => void
}

function share(name: Name, record?: Writing): OpenWriting {
  const id = `${getUserId()} ${name}`
  const known = openOnes.get(id)
  // Members may go on to their next post while the last one is on its way.
  const isFree = !known || known.opened.isOver() || (isNew(name) && known.opened.isSending.value)
  const shared = isFree ? openAnew(id, name, record) : known
  shared.users++
  onBeforeUnmount(() => {
    shared.users--
    shared.release()
  })
  return shared.opened
}

function openAnew(id: string, name: Name, record?: Writing): Shared {
  const scope = effectScope(true)
  const opened = scope.run(() => openWriting(name, record))
  if (!opened) throw new Error('Ended before it began')
  const shared = {
    opened,
    users: 0,
    release() {
      if (shared.users || opened.isSending.value) return
      if (openOnes.get(id) === shared) openOnes.delete(id)
      scope.stop()
    },
  }
  scope.run(() => watch(opened.isSending, shared.release))
  openOnes.set(id, shared)
  return shared
}

/** A writing by its own name, whether or not an editor has it open. */
export function writingNamed(id: string): Pick<OpenWriting, 'writing' | 'drop'> | undefined {
  const open = [...openOnes.values()].find(({ opened }) => opened.id === id)
  if (open) return open.opened
  const writing = keptWriting<Writing>(id)?.writing
  return writing && { writing, drop: () => dropWriting(id) }
}

const key: InjectionKey<OpenWriting> = Symbol('writing')

/**
 * The writing of an editor page. The phone keeps it until it is sent, saved or given up, and the next editor for the
 * same thing goes on with it.
 */
export function useWriting(kind: WritingKind): OpenWriting {
  const page = usePage()
  const { query } = page
  // The site may have changed its limits for texts.
  void useInit().updateInitConfig()
  const mode = query.edit ? 'edit' : query.draft === '2' ? 'draft' : 'new'
  const record = mode === 'new' ? undefined : handed('edited post', query.id)
  const id: Id = query.id ?? record?.id ?? ''
  const opened = share(`${kind}-${mode}-${id}`, record && recordedWriting(record, kind, mode === 'draft'))
  provide(key, opened)

  if (mode === 'new') takeOver(opened)
  // A reload finds it even without changes.
  else if (record || opened.wasKept) opened.keep()
  else
    onPageShow(() => {
      toast('内容已失效，请重新打开')
      void backOrHome()
    })

  onPageHide(() => opened.isChanged() && opened.keep())
  // Begins anew when an editor above this one has sent the writing, so that it isn't sent twice.
  let wasOver = false
  onPageHide(() => (wasOver = opened.isOver()))
  const beginAnew = () => redirect(toAddress(`/${page.route}`, page.query))
  onPageShow(() => {
    if (opened.isOver() && !wasOver && !opened.isFrom(page)) void beginAnew()
  })
  // The same when it was paid for in another window, and when the answer comes for an editor that the member has left.
  watch(opened.isSending.value ? opened.isOver : opened.isEndedElsewhere, () => {
    if (topPage.value === page) void beginAnew()
  })
  return opened
}

const mostPictures = 9

/** Takes over what the member chose before the editor opened. */
function takeOver({ writing, isChanged, settle }: OpenWriting) {
  const wasChanged = isChanged()
  const forum = takeHanded('chosen forum', writing.kind)
  if (forum?.fid) chooseForum(writing, forum)
  const topic = takeNote('selectedTopic')
  if (topic) writing.topic = { id: topic.id, title: topic.name }
  if (!wasChanged) settle()

  const picked = isShortPost(writing) && takeHanded('picked pictures')
  if (!picked) return
  // The kept writing may already have pictures.
  const pictures = [...(writing.pictures ?? []), ...picked.map(filePath => ({ filePath, progress: 0 }))]
  writing.pictures = pictures.slice(0, mostPictures)
  if (pictures.length > mostPictures) toast(`最多只能选择${mostPictures}张图片`)
}

/** The writing of the editor around a component, or of the one that has opened this page with `openPage`. */
export function useOpenWriting(): OpenWriting {
  const around = inject(key, undefined)
  if (around) return around
  const { writing: name } = usePage().query
  return share(isName(name) ? name : '1-')
}
