import { onBeforeUnmount } from 'vue'
import type { ImConversation, ImFrame } from '@/api/messageServer'
import { keepSocket } from '@/kit/socket'
import { useInit } from '@/store/init'
import { launched } from '@/store/launched'
import { askServer, forgetServer } from './askServer'

interface Listeners {
  heard: (frame: ImFrame) => void
  /**
   * Each time the line stands: what was said while it didn't has to be asked for. Nothing, when the server hasn't
   * told the chats.
   */
  joined: (chats?: ImConversation[]) => unknown
}

function readFrame(text: string): ImFrame | undefined {
  try {
    const frame: ImFrame | null = JSON.parse(text)
    return frame && ['say', 'img'].includes(frame.type) ? frame : undefined
  } catch {
    return undefined
  }
}

/** The member's line to the message server, for as long as the page is open. */
export function useLiveMessages({ heard, joined }: Listeners) {
  forgetServer()
  let isOpen = true
  let hangUp = () => {}
  onBeforeUnmount(() => {
    isOpen = false
    hangUp()
  })

  const { config, known } = useInit()
  void Promise.all([launched, known]).then(() => {
    const address = config.im_workman_url
    if (!address || !isOpen) return
    try {
      hangUp = keepSocket(address, {
        async opened(send) {
          const reply = await askServer(server => {
            send(JSON.stringify({ type: 'login', open_id: server.open_id }))
            return server.chatInit({})
          })
          if (isOpen) joined(reply?.data?.chat)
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
  })
}
