import { computed, shallowReactive } from 'vue'
import { toast } from '@/kit/dialogs'
import { followTaps } from '@/kit/doubleTap'
import { holdStill } from '@/kit/holdStill'

/**
 * Makes a task for taps: it does nothing right after another tap. While an earlier tap's task is still going on, the
 * member reads that this one has to wait; a form that they submit keeps still meanwhile. `nameOf` tells the rows of a
 * list apart, so that none waits for another one's answer. The task's `isBusy` is for whatever shows that it takes a
 * while, `isBusyWith` for one row.
 */
export function singly<Args extends unknown[], Result>(
  task: (...args: Args) => Promise<Result>,
  nameOf?: (...args: NoInfer<Args>) => unknown,
) {
  const busy = shallowReactive(new Set<unknown>())
  const goesOnWithLast = followTaps()
  const run = async (...args: Args) => {
    const name = nameOf?.(...args)
    if (goesOnWithLast()) return
    if (busy.has(name)) return void toast('上一步还没有完成，请稍候')
    busy.add(name)
    const release = holdStill()
    try {
      return await task(...args)
    } finally {
      release()
      busy.delete(name)
    }
  }
  return Object.assign(run, {
    isBusy: computed(() => busy.size > 0),
    isBusyWith: (name: unknown) => busy.has(name),
  })
}

const locks = new Map<string, (task: () => Promise<unknown>) => Promise<unknown>>()

/** The same for what can begin on several pages. `name` tells it apart from everything else. */
export function alone(name: string, task: () => Promise<unknown>) {
  const lock = locks.get(name) ?? singly((task: () => Promise<unknown>) => task())
  locks.set(name, lock)
  return lock(task)
}
