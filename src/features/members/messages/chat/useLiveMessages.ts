import { onBeforeUnmount } from 'vue'
import type { ImConversation, ImFrame } from '@/api/messageServer'
import { ignoreGone } from '@/api/session'
import { keepSocket } from '@/kit/socket'
import { useInit } from '@/store/init'
import { launched } from '@/store/launched'
import { askServer, forgetServer } from './askServer'

interface Listeners {
  heard: (frame: ImFrame) => void
  /**
   * Called each time the connection is open: what was said before has to be loaded. `chats` is missing when the server
   * hasn't sent them.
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

/** Hears new messages from the message server for as long as the page is open. */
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
          let hasLoggedIn = false
          const reply = await askServer(server => {
            send(JSON.stringify({ type: 'login', open_id: server.open_id }))
            hasLoggedIn = true
            return server.chatInit({})
          }).catch(ignoreGone)
          if (isOpen) joined(reply?.data?.chat)
          return hasLoggedIn
        },
        heard(text) {
          const frame = readFrame(text)
          if (frame) heard(frame)
        },
      })
    } catch (error) {
      // Without a connection the chat still works: messages go out, and come when a page opens.
      console.error(error)
    }
  })
}
