import { useInit } from '@/store/init'

/** The site's word for a forum. */
export const forumWord = () => useInit().config.community.forum_name || '版块'
