import { setTimeout as wait } from 'node:timers/promises'
import { perSite } from './site'

/** What films come over, to try the app on a poor line; all downloads share it. */
export interface Line {
  /** Until the first byte, in ms. */
  delay?: number
  /** In KB a second. */
  speed?: number
  /** When it is free for the next piece. */
  free?: number
}

const piece = 4096

export const lineOf = perSite((): Line => ({}))

/** The file as that line brings it. */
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
