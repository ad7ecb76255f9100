import { computed, watchEffect } from 'vue'
import { timeOf } from '@/api/asked'
import { forumIndex } from '@/api/forums'
import type { ForumRecord } from '@/api/records'
import { type Id, infoOf } from '@/api/reply'
import { usePage } from '@/kit/page'
import { sharedRecord } from '@/store/records'
import { type QueryResult, ifKnown, useQuery } from '@/ui/useQuery'

/** A forum and, in `index`, what its own call tells beside it. At first it is what lists and an earlier visit know. */
export function useForum(fid: Id, { renews = false } = {}) {
  const { bar } = usePage()
  const index = useQuery(() => forumIndex({ fid }), {
    kept: `forumIndex-${fid}`,
    share({ forum, ...others }) {
      // Somebody may have joined or left since an earlier visit.
      const told = timeOf(forum) ? forum : { ...forum, is_member: undefined }
      return { ...others, forum: sharedRecord('forum', told) }
    },
    // Members go on reading when only the page's head can't be renewed.
    stays: true,
    renews,
  })
  const tapped: ForumRecord = sharedRecord('forum', { id: fid, name: '' })
  const forum = computed(() => ifKnown(index.now)?.forum ?? tapped)
  watchEffect(() => forum.value.name && (bar.title = forum.value.name))
  return { forum, index }
}

/** Why something about a forum didn't come, in words. */
export const forumProblem = ({ refusal }: Pick<QueryResult<unknown>, 'refusal'>) =>
  refusal ? infoOf(refusal) || '数据加载失败' : '网络异常，请检查网络后重试'
