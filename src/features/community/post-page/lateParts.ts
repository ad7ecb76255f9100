import { later } from '@/ui/later'

/*
 * What a post's page shows below the text, or over the page. Readers get the text first, then what follows it together
 * with the sheets that its buttons open, and then the comments.
 */
const foot = () => import('./foot')
const discussion = () => import('./discussion')
// Whoever fetches the page ahead gets all of it.
foot()
  .then(discussion)
  .catch(() => {})

export const PaymentNotice = later(async () => (await foot()).PaymentNotice)
export const PostFoot = later(async () => (await foot()).PostFoot)
export const PostTipPopup = later(async () => (await foot()).PostTipPopup)

export const CommentLayers = later(async () => (await discussion()).CommentLayers)
export const GuestGuide = later(async () => (await discussion()).GuestGuide)
export const PostComments = later(async () => (await discussion()).PostComments)
