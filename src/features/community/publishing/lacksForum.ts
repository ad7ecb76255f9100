import { ask } from '@/kit/dialogs'
import { useForumWord, useInit } from '@/store/init'
import type { Writing } from './writing'

/** Whether a forum is missing on a site that wants one, or at least wants members to be asked. */
export const lacksForum = ({ forum }: Writing) =>
  Number(useInit().config.community.must_choose_forum) === 2 && !forum.fid

export const mayLackForum = async (writing: Writing) =>
  !lacksForum(writing) || ask({ content: `未选择${useForumWord().value},确定要直接发布吗?` })
