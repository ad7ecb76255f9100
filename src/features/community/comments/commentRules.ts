import { isNamed, writerOf } from '@/api/nameless'
import { isQuestion } from '@/api/recordRules'
import type { CommentRecord, Picture, PostRecord } from '@/api/records'
import { isOn, isSameId } from '@/api/reply'
import { useStore } from '@/store/root'
import { userName } from '@/ui/members/displayNames'
import { decodeEntities } from '@/ui/texts/richHtml'

/** Whether comments may come without a name; cards may not tell. Answers to questions always bear one. */
export function takesNameless(post: Partial<PostRecord>) {
  if (isQuestion(post)) return false
  return post.is_support_reply_nameless === undefined ? undefined : isOn(post.is_support_reply_nameless)
}

export const takesComments = ({ is_close_comment = 1 }: Pick<PostRecord, 'is_close_comment'>) =>
  isOn(is_close_comment)

/** Whether the member has written the comment. */
export function isOwnComment(comment: CommentRecord) {
  const { hasLogin, userInfo } = useStore()
  if (!isNamed(comment)) return isOn(comment.is_postReply_author)
  return hasLogin && isSameId(comment.user.uid, userInfo.uid)
}

/** What the member has written among some comments, the newest first: those on top come first, however old they are. */
export const ownIn = (comments: CommentRecord[]) =>
  comments.filter(isOwnComment).sort((one, other) => Number(other.id) - Number(one.id))

/** Whether the member has hidden their name on one of these comments, or on a reply below one. */
export const hidNameIn = (comments: CommentRecord[]): boolean =>
  comments.some(one => (!isNamed(one) && isOwnComment(one)) || hidNameIn(one.comment ?? []))

/** Whether the author of the post wrote it. No when only one of the two is anonymous: that would give them away. */
export const isByAuthor = (comment: CommentRecord, post: PostRecord) =>
  !!Number(writerOf(comment)) &&
  isSameId(writerOf(comment), writerOf(post)) &&
  isNamed(comment) === isNamed(post)

/** Something that the asker has added to their question: it comes with the answers. */
export const isAddition = ({ commentType }: Pick<CommentRecord, 'commentType'>) => commentType === 'author'

/** The comments that a reader sees: guests get only the first one, but all answers to a question. */
export const shownComments = (comments: CommentRecord[], post: PostRecord, isLoggedIn: boolean) =>
  isLoggedIn || isQuestion(post) ? comments : comments.slice(0, 1)

/** The word for answering a comment. Nothing when the question is solved and takes no more answers. */
export function replyWord(post: PostRecord) {
  if (!isQuestion(post)) return '回复'
  if (Number(post.accept_answer_id)) return ''
  if (isOn(post.is_me)) return '追问'
  return isOn(post.answer_user?.can_answer) ? '追答' : '回复'
}

/** Says before a reply on a floor whom it answers. */
export function answeredName(reply: CommentRecord, post: PostRecord) {
  if (isQuestion(post)) return isByAuthor(reply, post) ? '追问:' : '追答:'
  const { to_user } = reply
  if (!to_user) return ''
  return `@${typeof to_user.uid === 'number' ? userName({ user: to_user }) : to_user.nickname}:`
}

/** The pictures of a comment, cut as lists show them. */
export const commentImages = ({ image = [] }: CommentRecord): Picture[] =>
  image.map(picture => (typeof picture === 'string' ? { image: picture } : picture))

/** The whole pictures of a comment. On activities there is only one form of them. */
export const commentPictures = (comment: CommentRecord) =>
  comment.image_artwork_master ?? commentImages(comment).map(({ image }) => image)

/** The text of a comment. Beside its pictures it goes without the "[图片]" at its end. */
export function textBeside(pictures: string[], content = '') {
  const text = decodeEntities(content)
  return pictures.length ? text.replace(/\[图片\]$/, '') : text
}
