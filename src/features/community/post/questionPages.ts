/*
 * Makes two functions that each take a question's id, build the address of their page and push it.
 */
import type { Id } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import type { Route } from '@/kit/route'

/** Both pages call the question `fid`. */
const opener = (page: `/${Route}`) => (question: Id) => push(toAddress(page, { fid: question }))

export const inviteReply = opener('/packageB/publish/post-invite')
export const openLookSettings = opener('/packageB/publish/post-circusee')
