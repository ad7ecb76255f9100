import { photo as photoAddress, type Subject } from '../pictures'
import type { Comment, Photo, Post, Byline } from './records'

/** A post as the seed's authors write it; everything left out has a usual value. */
export interface Draft extends Partial<Omit<Post, 'by' | 'time' | 'edited' | 'content'>> {
  by: number
  /** Hours since it was published. */
  ago: number
  /** With a title this is the HTML of an article, else the plain text of a short post. */
  text: string
  talk?: Talk[]
}

/** Who says what, and what others answer. */
export type Talk = [by: number, text: string, ...more: (Talk | Partial<Comment>)[]]

export const photo = (subject: Subject, number: number, width = 1200, height = 900): Photo => ({
  subject,
  number,
  width,
  height,
})
export const upright = (subject: Subject, number: number) => photo(subject, number, 900, 1200)
export const square = (subject: Subject, number: number) => photo(subject, number, 1000, 1000)

/** The address of a picture. Smaller sizes are cut from it. */
export const addressOf = ({ subject, number, width, height }: Photo, cutWidth = width, cutHeight = height) =>
  photoAddress(subject, cutWidth, cutHeight, number)

const hour = 3_600_000

/** Numbers that look random, but are the same on every start. */
export function chance(seed: number) {
  let state = seed * 2_654_435_761
  return () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4_294_967_296
  }
}

/** Puts the pictures of an article into its text: below the first paragraph, unless the text has places for them. */
function illustrated(text: string, photos: Photo[]) {
  const html = text.replace(/\s*\n\s*/g, '')
  const pictures = photos.map(picture => `<p><img src="${addressOf(picture)}"></p>`)
  return html.includes('<img') ? html : html.replace('</p>', `</p>${pictures.join('')}`)
}

export function publish(id: number, { ago, text, talk: _talk, ...draft }: Draft): Post {
  const random = chance(id)
  const time = Date.now() - ago * hour
  // Nobody has read yet what is still under review.
  const views =
    draft.views ?? (draft.review ? 0 : Math.round(40 + Math.sqrt(ago + 1) * (60 + random() * 240)))
  const { type = 1, photos = [] } = draft
  const short = type === 1 && !draft.title
  return {
    id,
    type,
    short,
    forums: [],
    topics: [],
    title: '',
    content: type === 1 && !short ? illustrated(text, photos) : text,
    photos: [],
    time,
    edited: time,
    views,
    likes: Math.round(views * (0.02 + random() * 0.06)),
    likedBy: new Set(),
    collections: Math.round(views * random() * 0.02),
    collectedBy: new Set(),
    anonymousComments: true,
    paidBy: new Set(),
    ...draft,
  }
}

/** The comments of a post, one after the other since it was published, with ids from `nextId`. */
export function discuss(post: Post, talk: Talk[], nextId: () => number): Comment[] {
  const random = chance(post.id + 7)
  const write = ([by, content, ...more]: Talk, floor: number, to?: Byline): Comment[] => {
    const comment: Comment = {
      id: nextId(),
      post: post.id,
      floor,
      to,
      by,
      content,
      pictures: [],
      time: post.time,
      likes: Math.round(random() ** 3 * 24),
      likedBy: new Set(),
    }
    const replies: Talk[] = []
    for (const part of more) {
      if (Array.isArray(part)) replies.push(part)
      else Object.assign(comment, part)
    }
    return [
      comment,
      ...replies.flatMap(reply => write(reply, floor || comment.id, { by, anonymous: comment.anonymous })),
    ]
  }
  const comments = talk.flatMap(part => write(part, 0))
  let { time } = post
  comments.forEach((comment, index) => {
    time += ((Date.now() - time) * random()) / (comments.length - index + 1)
    comment.time = time
  })
  return comments
}
