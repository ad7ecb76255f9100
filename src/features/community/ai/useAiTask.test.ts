/*
 * Checks that useAiTask drops an answer whose source text has changed in the meantime.
 */
import { expect, test } from 'vitest'
import { nextTick, ref } from 'vue'
import { versionOf } from './textOf'
import { useAiTask } from './useAiTask'

test('what was made of the free part of a text ends with the payment, also when it comes late', async () => {
  const content = ref('<p>开头</p>')
  const answers: (() => void)[] = []
  const shown: string[] = []
  const { status, run } = useAiTask(
    async isCurrent => {
      const made = content.value
      await new Promise<void>(answer => answers.push(answer))
      if (isCurrent()) shown.push(made)
    },
    () => versionOf({ content: content.value, update_time: 1 }),
  )
  const early = run()
  content.value += '<p>付费的部分</p>'
  // The watcher on the version runs only now. Without this wait the status would still be loading,
  // and the second run would return without asking.
  await nextTick()
  const whole = run()
  for (const answer of answers) answer()
  await Promise.all([early, whole])
  expect([status.value, shown]).toEqual(['success', [content.value]])
})
