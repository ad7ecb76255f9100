import { setTimeout as wait } from 'node:timers/promises'
import { perSite } from './site'

/** A slow line for films, to try the app on. All downloads share it. */
export interface Line {
  /** Time until the first byte, in ms. */
  delay?: number
  /** In KB a second. */
  speed?: number
  /** The time at which the next piece can be sent. */
  free?: number
}

const piece = 4096

export const lineOf = perSite((): Line => ({}))

/** The file, sent at the speed of that line. */
export function overLine(line: Line, file: Blob): ReadableStream<Uint8Array> {
  let sent = 0
  return new ReadableStream({
    start: async () => void (await wait(line.delay ?? 0)),
    async pull(controller) {
      const now = Date.now()
      line.free = Math.max(now, line.free ?? 0) + (line.speed ? piece / line.speed : 0)
      await wait(line.free - now)
      controller.enqueue(new Uint8Array(await file.slice(sent, (sent += piece)).arrayBuffer()))
      if (sent >= file.size) controller.close()
    },
  })
}
