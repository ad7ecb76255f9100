import { onBeforeUnmount } from 'vue'
import { getOpenId } from '@/api/imapi'
import { type ImConversation, type ImFrame, type MessageServer, messageServer } from '@/api/messageServer'
import { isOk } from '@/api/reply'
import { keepSocket } from '@/kit/socket'
import { useInit } from '@/store/init'
import { launched } from '@/store/launched'

interface Listeners {
  heard: (frame: ImFrame) => void
  /** Each time the line stands: what was said while it didn't has to be asked for. */
  joined: (chats: ImConversation[]) => unknown
}

function readFrame(text: string): ImFrame | undefined {
  try {
    const frame: ImFrame | null = JSON.parse(text)
    return frame && ['say', 'img'].includes(frame.type) ? frame : undefined
  } catch {
    return undefined
  }
}

export type AskServer = ReturnType<typeof useLiveMessages>

/**
 * The member's line to the message server, for as long as the page is open. Gives the way to ask it; nothing, when no
 * answer comes.
 */
export function useLiveMessages({ heard, joined }: Listeners) {
  let isOpen = true
  let hangUp = () => {}
  onBeforeUnmount(() => {
    isOpen = false
    hangUp()
  })

  async function connect() {
    await launched
    const reply = await getOpenId()
    if (!isOk<string>(reply)) throw new Error('The message server is not open to this member')
    const { im_url = '', im_workman_url } = useInit().config
    const server = messageServer(im_url, reply.data)
    if (im_workman_url && isOpen) listen(im_workman_url, server)
    return server
  }

  function listen(address: string, server: MessageServer) {
    try {
      hangUp = keepSocket(address, {
        async opened(send) {
          send(JSON.stringify({ type: 'login', open_id: server.open_id }))
          const reply = await server.chatInit({}).catch(() => undefined)
          if (isOpen) joined(reply?.data?.chat ?? [])
        },
        heard(text) {
          const frame = readFrame(text)
          if (frame) heard(frame)
        },
      })
    } catch (error) {
      // Without it messages still go out, and come when the page is opened.
      console.error(error)
    }
  }

  let server: Promise<MessageServer> | undefined
  const reach = () =>
    (server ??= connect().catch((error: unknown) => {
      server = undefined
      throw error
    }))
  return <Answer>(call: (server: MessageServer) => Promise<Answer>) =>
    reach()
      .then(call)
      .catch(() => undefined)
}
