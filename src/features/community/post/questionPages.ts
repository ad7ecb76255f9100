import type { Id } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'

/** Both pages call the question `fid`. */
const opener = (route: string) => (question: Id) => push(toAddress(route, { fid: question }))

export const inviteReply = opener('/packageB/publish/post-invite')
export const setCircusee = opener('/packageB/publish/post-circusee')
