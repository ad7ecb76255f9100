const longestPause = 30_000
const longestOpening = 60_000

interface Line {
  /** Called each time the socket has opened. Gives `false` when nothing will be heard there: then it opens anew. */
  opened: (send: (text: string) => void) => Promise<boolean>
  heard: (text: string) => void
}

/**
 * A web socket that opens again whenever it was lost. Phones cut sockets without a word while the screen is locked:
 * when the app or the network comes back, it starts anew. Gives a function that ends it.
 */
export function keepSocket(address: string, { opened, heard }: Line) {
  const ended = new AbortController()
  const { signal } = ended
  let socket: WebSocket | undefined
  let pause = 1000
  let timer: ReturnType<typeof setTimeout> | undefined

  function connect() {
    clearTimeout(timer)
    socket?.close()
    const mine = (socket = new WebSocket(address.replace(/^http/, 'ws')))
    // Some servers take the connection and never answer.
    setTimeout(() => mine.readyState === WebSocket.CONNECTING && mine.close(), longestOpening)
    mine.onopen = async () => {
      if (await opened(text => mine.send(text))) pause = 1000
      else mine.close()
    }
    mine.onmessage = ({ data }) => heard(String(data))
    mine.onclose = () => {
      if (mine !== socket) return
      timer = setTimeout(connect, pause)
      pause = Math.min(2 * pause, longestPause)
    }
  }
  connect()
  addEventListener('online', connect, { signal })
  document.addEventListener('visibilitychange', () => document.hidden || connect(), { signal })

  return () => {
    ended.abort()
    clearTimeout(timer)
    const last = socket
    socket = undefined
    last?.close()
  }
}
