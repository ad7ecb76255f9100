/*
 * Finds out from the page's address which post or activity is meant, shows the cached copy at once
 * and replaces it with the site's answer. A good answer also renews the cache; a refusal empties
 * page and cache and leads the member elsewhere. A lost answer leaves a known copy on screen.
 */
import { computed, shallowRef, ref } from 'vue'
import { threadInfo } from '@/api/com'
import { type EventRecord, getEvent } from '@/api/event'
import type { PostRecord } from '@/api/records'
import { type Answer, type Id, infoOf, isOk } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { redirect, topPage } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { useCache } from '@/store/cache'
import { launched } from '@/store/launched'
import { backOrHome, navToLoginUrl, routerTo } from '@/store/navigation'
import { entryName, toReading } from './reading'

const whole = (text: string | undefined) => parseInt(text ?? '') || 0

/** The post or activity that the page's address names: what is known of it at once, and then as it is now. */
export function usePostRecord() {
  const page = usePage()
  const { query } = page
  const cache = useCache()

  // A missing or unreadable number counts as 0, so scene is tried next.
  const id: Id = whole(query.id) || whole(query.scene)
  // With scene=7 both ids are 7 and the activity is loaded; with id=12 alone this stays undefined
  // and the post is loaded.
  const eventId: Id | undefined = query.activityId || whole(query.scene) || undefined
  const name = entryName(eventId ?? id, eventId !== undefined)

  const known = cache.get<{ postDetail?: PostRecord | EventRecord }>(name)?.postDetail
  const record = shallowRef(known)
  /** What stands in the place of a post that can't be shown. */
  const emptyText = ref('')

  /** The member reads why before the page goes; not when they have left it by then. */
  function leave(text: string, how: () => Promise<unknown>, delay = 1000) {
    // Otherwise the next visit would show the refused copy at once.
    cache.set({ name, value: undefined })
    toast(text, { duration: 2000 })
    setTimeout(() => topPage.value === page && how(), delay)
  }

  function refused(reply: Answer) {
    const text = infoOf(reply)
    record.value = undefined
    emptyText.value = '内容审核中或已删除'
    // The cases are told apart by the exact wording of the site; other texts fall through to the
    // end.
    if (text === '请先登录' || text === '没有权限访问') {
      emptyText.value = '请登录后查看'
      return leave('请先登录', () => navToLoginUrl())
    }
    if (text === '没有访问权限') return void routerTo({ url: '/packageA/post-page/no-power' })
    const data = reply && reply.data
    // A refusal that names a forum sends the member there, with 1.5 seconds instead of one to read
    // why.
    if (data && typeof data === 'object' && 'fid' in data) {
      const forum = toAddress('/packageA/forum-detail/normal', { fid: String(data.fid), fromCard: 'true' })
      return leave(text, () => redirect(forum), 1500)
    }
    leave(text || '该帖子已被删除', backOrHome)
  }

  async function load() {
    await launched
    const answer = eventId ? getEvent({ id: eventId }) : threadInfo({ thread_id: id })
    const reply = await answer.catch(() => undefined)
    if (!reply) {
      toast('网络繁忙')
      // The text is for an empty page; with a cached copy the toast is enough.
      if (!record.value) emptyText.value = '网络繁忙'
    } else if (isOk<PostRecord | EventRecord | null>(reply) && reply.data) {
      record.value = reply.data
      cache.set({ name, key: 'postDetail', value: reply.data })
    } else refused(reply)
  }
  void load()

  return {
    id,
    eventId,
    emptyText,
    reading: computed(() => record.value && toReading(record.value)),
    load,
  }
}
