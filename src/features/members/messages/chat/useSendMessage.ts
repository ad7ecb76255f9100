import { computed } from 'vue'
import { setImNoRead } from '@/api/chats'
import type { ImReply, MessageServer } from '@/api/messageServer'
import { type Id, isOn, isSameId } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { topPage } from '@/kit/navigation'
import { keptRecord } from '@/store/keptRecord'
import { keptWriting, useWritingUntilSent } from '@/store/keptWriting'
import { watchMember } from '@/api/tokens'
import { useStore } from '@/store/root'
import { uploadOnePicture } from '@/ui/pictures/usePictureUploads'
import { checkContentViolation } from '@/ui/publishing/contentViolation'
import { singly } from '@/ui/singly'
import { askServer } from './askServer'
import { type ChatLine, idsOf, newLine } from './chatLines'
import type { useChatHistory } from './useChatHistory'

interface ChatWriting {
  text: string
  /** Texts that are to be sent, in their order. The first is on its way. */
  queue: string[]
  /**
   * A text whose answer got lost: the server may have it. `after`: the id of the message before it, empty for the
   * first one, missing when nobody knows.
   */
  unsettled?: { text: string; after?: string }
}
const nothing = (): ChatWriting => ({ text: '', queue: [] })

/** What the member has typed to a partner and not sent. */
export const unsentText = (partner: Id) => keptWriting<ChatWriting>(`chat-${partner}`)?.writing?.text.trim()

/** The id of what the member has said last to a partner, in any window. */
export const lastSaid = (partner: Id) => keptRecord<Id>(`said-${partner}`)

/** Tells the member why the server has refused a message. Gives `false` when it hasn't. */
function tellRefusal({ info = '', status, data }: ImReply): boolean {
  const isZero = (status: unknown) => String(status) === '0'
  if (data?.info === '您已经被拉黑') toast(data.info)
  else if (info === '返回成功' && checkContentViolation({ data })) return true
  else if (info === '余额不足') void ask({ title: '网站即时通讯服务异常，请联系管理员！', content: '' })
  else if (info === '内容不合规，请修改后发送') void ask({ title: info, content: '' })
  else if (isZero(status)) toast(info || '发送失败')
  else if (isZero(data?.status)) toast(data?.info || '发送失败')
  else return false
  return true
}

/**
 * Sends messages to one partner, given by their id on the message server and their uid. Texts that the server hasn't
 * taken come back into the box, also after a restart.
 */
export function useSendMessage(history: ReturnType<typeof useChatHistory>, partner: Id, uid?: Id) {
  const store = useStore()
  const isOwn = watchMember()
  const { lines, people } = history
  const { writing, open, keep, drop } = useWritingUntilSent<ChatWriting>()
  const name = `chat-${partner}`
  const box = computed(() => writing.value ?? nothing())

  const addOwn = (content: string, contentType: string) =>
    history.add(
      newLine({
        content,
        contentType,
        self: 1,
        avatar: people.value.uid?.avatar ?? store.userInfo.avatar ?? '',
        isUnderWay: true,
      }),
    )

  type Call = (server: MessageServer) => Promise<ImReply<{ id?: Id }>>
  async function deliver(line: ChatLine, call: Call): Promise<'taken' | 'refused' | 'unanswered'> {
    const reply = await askServer(call)
    // A message with an id has arrived, though the answer got lost: it came back with the newest ones.
    if (!reply && line.id === undefined) {
      const isHere = isSameId(topPage.value?.query.id, partner)
      if (isOwn()) toast(isHere ? '网络繁忙' : '有一条私信没有发出，已为您保留')
      return 'unanswered'
    }
    if (reply && tellRefusal(reply)) return 'refused'
    line.id ??= reply?.data?.id
    line.isUnderWay = false
    lastSaid(partner).put(line.id ?? Date.now())
    if (line.id === undefined) void history.catchUp()
    return 'taken'
  }

  /** Puts texts that weren't sent back into the box, before what has been typed since. */
  function giveBack() {
    const { queue, text } = box.value
    if (!queue.length) return
    box.value.text = [...queue, text].filter(Boolean).join('\n')
    box.value.queue = []
  }

  /** Call it when the newest messages have come. They tell whether a text has arrived whose answer got lost. */
  function settle() {
    const { unsettled, queue, text } = box.value
    if (!unsettled || queue.length) return
    const place = lines.value.findIndex(({ id }) => isSameId(id, unsettled.after))
    const later = unsettled.after === undefined ? [] : lines.value.slice(place + 1)
    if (!later.some(({ self, content }) => isOn(self) && content === unsettled.text)) return
    if (text.startsWith(unsettled.text)) box.value.text = text.slice(unsettled.text.length).trimStart()
    box.value.unsettled = undefined
  }

  let isDelivering = false
  async function deliverAll() {
    if (isDelivering) return
    isDelivering = true
    for (let [text] = box.value.queue; text !== undefined; [text] = box.value.queue) {
      const content = text
      const line = lines.value.find(line => line.isUnderWay && line.content === content)
      if (!line) break
      const isFirst = history.state.value === 'ready'
      box.value.unsettled = { text, after: [...idsOf(lines.value)].at(-1) ?? (isFirst ? '' : undefined) }
      const outcome = await deliver(line, server =>
        server.say({ type: 'say', to_client_id: partner, content }),
      )
      // The member has logged out: nothing here may change any more.
      if (!isOwn()) return
      if (outcome !== 'unanswered') box.value.unsettled = undefined
      if (outcome !== 'taken') break
      box.value.queue.shift()
      const to_uid = people.value.to_uid?.kyv_uid ?? uid
      if (to_uid) void setImNoRead({ to_uid })
    }
    for (const { key, isUnderWay, contentType } of lines.value)
      if (isUnderWay && contentType === 'text') history.remove(key)
    giveBack()
    isDelivering = false
  }

  return {
    box,
    settle,

    /** Call it when the member opens the chat: their unsent text is there again. */
    begin() {
      if (!writing.value) open(name, nothing())
      if (!isDelivering) giveBack()
    },

    leave() {
      if (!box.value.text && !box.value.queue.length) drop(name)
    },

    /** Sends the typed text. */
    send: singly(async () => {
      if (box.value.unsettled && !isDelivering) {
        // Asks first whether the last text has arrived, so that it isn't sent twice.
        if (!(await history.catchUp())) return toast('网络繁忙')
        settle()
        if (!box.value.text) return
      }
      const text = box.value.text.trim()
      if (!text) return toast('请输入内容')
      box.value.queue.push(text)
      box.value.text = ''
      keep()
      addOwn(text, 'text')
      void deliverAll()
    }),

    sendPicture: singly(async () => {
      const path = await uploadOnePicture()
      if (!path) return
      const line = addOwn(path, 'img')
      const outcome = await deliver(line, server =>
        server.sendPicture({ type: 'img', to_client_id: partner, img_url: path }),
      )
      if (outcome !== 'taken') history.remove(line.key)
    }),
  }
}
