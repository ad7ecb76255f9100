import { ahead } from '@/kit/life'
import { later } from '@/ui/later'

/*
 * What a post's page shows below the text, or over the page. Readers get the text first, then what follows it, and then
 * the comments. What it takes to pay comes when somebody pays.
 */
const foot = () => import('./foot')
const discussion = () => import('./discussion')
// Whoever fetches the page ahead gets all of it.
void ahead(foot().then(discussion))

export const PaymentNotice = later(async () => (await foot()).PaymentNotice)
export const PostFoot = later(async () => (await foot()).PostFoot)

export const CommentLayers = later(async () => (await discussion()).CommentLayers)
export const GuestGuide = later(async () => (await discussion()).GuestGuide)
export const PostComments = later(async () => (await discussion()).PostComments)
