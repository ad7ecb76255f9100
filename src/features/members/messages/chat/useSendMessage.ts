import { computed, watch } from 'vue'
import { setImNoRead } from '@/api/chats'
import type { ImReply } from '@/api/messageServer'
import { type Id, isSameId } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { isAtHand } from '@/kit/files'
import { chooseImages } from '@/kit/media'
import { topPage } from '@/kit/navigation'
import { keptRecord } from '@/store/keptRecord'
import { keptWriting, useWritingUntilSent } from '@/store/keptWriting'
import { useStore } from '@/store/root'
import { sendPicture } from '@/ui/pictures/usePictureUploads'
import { checkContentViolation } from '@/ui/publishing/contentViolation'
import { singly } from '@/ui/singly'
import { ownServer } from './askServer'
import { type ChatLine, newLine } from './chatLines'
import type { useChatHistory } from './useChatHistory'

interface ChatWriting {
  text: string
  /** Texts that the server hasn't taken yet, in their order. */
  queue: string[]
}
const nothing = (): ChatWriting => ({ text: '', queue: [] })

/** What the member has typed to a partner, and what hasn't been sent. */
export function unsentText(partner: Id) {
  const { text, queue } = keptWriting<ChatWriting>(`chat-${partner}`)?.writing ?? nothing()
  return text.trim() || queue.at(-1)
}

/** The id of what the member has said last to a partner, in any window; its time when nobody has told the id. */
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
 * Sends messages to one partner, given by their id on the message server and their uid. Each stands in the chat at once.
 * One that gets no answer stays there until the member sends it again; a refused text is back in the box.
 */
export function useSendMessage(history: ReturnType<typeof useChatHistory>, partner: Id, uid?: Id) {
  const store = useStore()
  const { isOwn, askServer } = ownServer()
  const { lines, people } = history
  const { writing, open, keep, drop } = useWritingUntilSent<ChatWriting>()
  const name = `chat-${partner}`
  const box = computed(() => writing.value ?? nothing())

  const unsentTexts = computed(() =>
    lines.value.filter(({ unsent, contentType }) => unsent && contentType === 'text'),
  )
  const waitingTexts = () => unsentTexts.value.filter(({ unsent }) => unsent !== 'failed')
  // The phone keeps them for the next run of the app.
  watch(
    () => JSON.stringify(unsentTexts.value.map(({ content }) => content)),
    queue => {
      box.value.queue = JSON.parse(queue)
      keep()
    },
    { flush: 'sync' },
  )

  const add = (content: string, contentType: 'text' | 'img', unsent: ChatLine['unsent'] = 'new') =>
    history.add(
      newLine({
        content,
        contentType,
        self: 1,
        avatar: people.value.uid?.avatar ?? store.userInfo.avatar ?? '',
        unsent,
      }),
    )

  /** Sends a message, once: one that may have arrived before is looked for first. */
  async function deliver(line: ChatLine): Promise<'taken' | 'refused' | 'lost'> {
    const hasArrived = () => !line.unsent
    const { content = '', contentType } = line
    const isPicture = contentType === 'img'
    if (line.unsent === 'again' && !(await history.catchUp())) return 'lost'
    if (hasArrived()) return 'taken'

    if (isPicture && isAtHand(content)) {
      const stored = await sendPicture(content)
      if (!stored) return stored === false ? 'refused' : 'lost'
      line.content = stored.path
    }
    const to_client_id = partner
    const reply = await askServer<ImReply<{ id?: Id }>>(server =>
      isPicture
        ? server.sendPicture({ type: 'img', to_client_id, img_url: line.content ?? '' })
        : server.say({ type: 'say', to_client_id, content }),
    )
    if (reply && tellRefusal(reply)) return 'refused'
    // It may have arrived, though the answer got lost.
    if (!reply && !((await history.catchUp()) && hasArrived())) return 'lost'
    Object.assign(line, { id: line.id ?? reply?.data?.id, unsent: undefined })
    lastSaid(partner).put(line.id ?? Date.now())
    return 'taken'
  }

  /** Leaves messages in the chat for the member to send them again. */
  function fail(left: ChatLine[]) {
    for (const line of left) line.unsent = 'failed'
    const { route, query } = topPage.value ?? {}
    const isHere = route === 'packageA/im/chat' && isSameId(query?.id, partner)
    if (!isHere && isOwn()) toast('有一条私信没有发出，已为您保留')
  }

  /** Texts that were refused, and those behind them, go before what has been typed since. */
  function giveBack(left: ChatLine[]) {
    box.value.text = [...left.map(({ content }) => content), box.value.text].filter(Boolean).join('\n')
    for (const { key } of left) history.remove(key)
  }

  let isDelivering = false
  /** Sends the texts one after another, so that they arrive in their order. */
  async function deliverTexts() {
    if (isDelivering) return
    isDelivering = true
    for (let [line] = waitingTexts(); line; [line] = waitingTexts()) {
      const outcome = await deliver(line)
      if (outcome === 'refused') giveBack(waitingTexts())
      if (outcome === 'lost') fail(waitingTexts())
      if (outcome !== 'taken') break
      const to_uid = people.value.to_uid?.kyv_uid ?? uid
      if (to_uid) void setImNoRead({ to_uid })
    }
    isDelivering = false
  }

  async function deliverPicture(line: ChatLine) {
    const outcome = await deliver(line)
    if (outcome === 'refused') history.remove(line.key)
    if (outcome === 'lost') fail([line])
  }

  return {
    box,

    /** Call it when the member opens the chat: what they haven't sent is there again. */
    begin() {
      if (!writing.value) open(name, nothing())
      if (!unsentTexts.value.length) for (const text of box.value.queue) add(text, 'text', 'failed')
    },

    leave() {
      if (!box.value.text && !box.value.queue.length) drop(name)
    },

    /** Sends the typed text. */
    send: singly(async () => {
      const text = box.value.text.trim()
      if (!text) return toast('请输入内容')
      box.value.text = ''
      add(text, 'text')
      void deliverTexts()
    }),

    sendPicture: singly(async () => {
      const [file] = await chooseImages(1)
      if (file) void deliverPicture(add(file, 'img'))
    }),

    /** Sends again all that has failed: most often the same thing has kept it back. */
    sendAgain() {
      for (const line of lines.value.filter(({ unsent }) => unsent === 'failed')) {
        line.unsent = 'again'
        if (line.contentType === 'img') void deliverPicture(line)
      }
      void deliverTexts()
    },
  }
}
