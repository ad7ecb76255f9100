import { computed, onBeforeUnmount, ref, shallowRef } from 'vue'
import { allChannelList, type ChannelRecord, setMyChannel, showChannelList } from '@/api/channels'
import { isOk, isOn, needsLogin, partOf, reasonOf, type Reply } from '@/api/reply'
import { showChannels } from '@/features/community/home'
import { ask } from '@/kit/dialogs'
import { emit } from '@/store/events'
import { useWritingUntilSent } from '@/store/keptWriting'
import { getUserId } from '@/api/session'
import { sendChanges } from '@/ui/sendChanges'
import { singly } from '@/ui/singly'
import { arrange, canBeArranged, rowIds, laidOver } from './row'

const name = 'channels'

/** A save that is on its way: until it ends, the back end still gives the old row. */
let saving: Promise<void> | undefined

/** The channels on the member's home tab, and those that they could have there. */
export function useMyChannels() {
  const all = shallowRef<ChannelRecord[]>([])
  /** What was arranged but not saved is still there after a reload or another login. */
  const kept = useWritingUntilSent<{ row: ChannelRecord[] }>()
  const isEditing = ref(false)
  let owner: unknown
  const isSame = () => getUserId() === owner
  let stored: ChannelRecord[] = []
  let wanted: ChannelRecord[] = []

  const row = computed({
    get: () => kept.writing.value?.row ?? [],
    set: row => Object.assign(kept.writing.value ?? {}, { row }),
  })
  const mine = computed({
    get: () => row.value.filter(canBeArranged),
    set: order => (row.value = arrange(row.value, order)),
  })
  const more = computed(() => {
    const taken = new Set(row.value.map(({ id }) => Number(id)))
    return all.value.filter(channel => canBeArranged(channel) && !taken.has(Number(channel.id)))
  })
  const fixed = computed(
    () => new Set(all.value.filter(({ fixed }) => isOn(fixed)).map(({ id }) => Number(id))),
  )

  async function load(): Promise<Reply> {
    await saving
    const [every, own] = await Promise.all([allChannelList(), showChannelList()])
    if (!isOk(every) || !isOk(own)) return isOk(every) ? own : every
    all.value = Object.values(every.data)
    owner = getUserId()
    stored = wanted = own.data
    kept.open(name, { row: stored })
    isEditing.value = rowIds(row.value) !== rowIds(stored)
    return own
  }

  function save() {
    if (rowIds(row.value) === rowIds(wanted)) return
    wanted = row.value
    showChannels(wanted)
    saving ??= send().finally(() => (saving = undefined))
  }

  /** Saves the row. One call at a time, so that the member's last choice also arrives last. */
  async function send(): Promise<void> {
    let sent: ChannelRecord[]
    let reply: Reply | undefined
    do {
      sent = wanted
      const { row: before = stored } = kept.first.value
      let arranged = sent
      reply = await sendChanges({
        own: ({ row }) => ({ row: laidOver(row, before, sent) }),
        now: () => partOf(showChannelList(), row => ({ row })),
        words: { row: '频道' },
        send: ({ row }, open) => open(setMyChannel)({ channel_ids: rowIds((arranged = row)) }),
      })
      if (!reply || !isOk(reply)) continue
      stored = arranged
      kept.first.value = { row: sent }
    } while (sent !== wanted)
    if (!reply || needsLogin(reply) || !isSame()) return
    const problem = !isOk(reply) && { title: '频道没有保存', content: reasonOf(reply), confirmText: '重试' }
    if (problem && (await ask(problem))) return send()
    wanted = stored
    showChannels(stored)
    emit('channelsChanged')
    if (isEditing.value) return
    kept.drop(name)
    kept.open(name, { row: stored })
  }

  function finish() {
    isEditing.value = false
    save()
  }
  onBeforeUnmount(() => isEditing.value && isSame() && finish())

  return {
    mine,
    more,
    fixed,
    isEditing,
    load,
    // Each of these moves another button under the finger, which a double tap must not hit.
    toggleEditing: singly(async () => (isEditing.value ? finish() : (isEditing.value = true))),
    remove: singly(async (gone: ChannelRecord) => {
      row.value = row.value.filter(channel => channel !== gone)
    }),
    add: singly(async (channel: ChannelRecord) => {
      row.value = [...row.value, channel]
      if (!isEditing.value) save()
    }),
  }
}
