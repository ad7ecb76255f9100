import { channels } from './channels'
import { clips } from './clips'
import { discuss, type Draft, publish } from './draft'
import { forums } from './forums'
import { knownMembers, knownPosts } from './known'
import { type Member, members } from './members'
import { cases } from './posts/cases'
import { inCircles } from './posts/circles'
import { food } from './posts/food'
import { life } from './posts/life'
import { outdoors } from './posts/outdoors'
import { questions } from './posts/questions'
import { street } from './posts/street'
import { videos } from './posts/videos'
import type { Comment, Community, Post } from './records'
import { topics } from './topics'

export type { Member }
export type * from './records'

/** Posts of rare kinds that the ordinary member has collected. */
const collected: number[] = [knownPosts.news, knownPosts.questionnaireEnded]

/** A community of its own at every call: what it holds on its first day. */
export function seedCommunity(): Community {
  const drafts: [id: number, draft: Draft][] = [
    ...Object.entries(cases()).map(([id, draft]): [number, Draft] => [Number(id), draft]),
    ...[...outdoors, ...food, ...life, ...videos, ...questions, ...street(), ...inCircles].map(
      (draft, index): [number, Draft] => [101 + index, draft],
    ),
  ]
  const posts: Post[] = []
  const comments = new Map<number, Comment[]>()
  let lastComment = 1000
  for (const [id, draft] of drafts) {
    const post = publish(id, structuredClone(draft))
    posts.push(post)
    if (id > 100 ? id % 3 === 0 : collected.includes(id)) post.collectedBy.add(knownMembers.member)
    if (post.guests) continue
    const talk = discuss(post, draft.talk ?? [], () => ++lastComment)
    comments.set(id, talk)
    // Answers can only be opened to others once one was accepted.
    if (post.question?.look !== undefined) post.question.accepted = talk.find(({ addition }) => !addition)?.id
  }
  return {
    members: structuredClone(members),
    forums: forums(),
    topics: topics(),
    channels: channels(),
    posts: posts.sort((one, other) => other.time - one.time),
    clips: clips(),
    comments,
  }
}
