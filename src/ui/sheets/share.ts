import { isActivity, isFilm, isQuestion, isQuestionnaire } from '@/api/recordRules'
import type { Picture, PostRecord } from '@/api/records'
import { isOn } from '@/api/reply'
import { cutText } from '@/kit/format'
import { useInit } from '@/store/init'
import { fluentEmojis } from '@/ui/texts/emoji'
import { decodeEntities, textOf } from '@/ui/texts/richHtml'

/** A text without its markup, for whatever draws or shares it letter for letter. */
export const withoutMarkup = (html = '') =>
  textOf(decodeEntities(html.replaceAll('&nbsp;', ''))).replace(/[\r\n]|\[\w+\]/g, part =>
    /^\[/.test(part) && !fluentEmojis[part] ? part : '',
  )
export const excerpt = (html?: string) => cutText(withoutMarkup(html), 80)

/** Cuts a text at a width in columns, of which a Chinese character takes two. */
export function cutTitle(text: string, limit = 36) {
  const characters = [...text]
  let columns = 0
  for (const [place, character] of characters.entries()) {
    columns += character > 'ÿ' ? 2 : 1
    if (columns < limit) continue
    return columns === limit
      ? `${characters.slice(0, place + 1).join('')}...`
      : characters.slice(0, place).join('')
  }
  return text
}

/** Events are shared as type 0. */
type Shared = Partial<Omit<PostRecord, 'type'>> & { type?: PostRecord['type'] | 0 }

/** What the card of a shared post shows; callers give the forum's logo as the last picture to fall back on. */
export function buildShareInfo(post: Shared, pictures: Picture[] = [], fallback = '') {
  const { share_content, share_picture, share_suffix, website_name, ...config } = useInit().config
  const { type, question, cover, video_cover } = post

  function description() {
    if (isQuestionnaire(post)) return excerpt(question?.content)
    const own = (type !== 0 && excerpt(post.summary)) || excerpt(post.content)
    if (type === 4 || isOn(post.is_announce) || post.from === 'HouTai') return own
    return isActivity(post) || type === 14 ? '' : own || share_content
  }

  function picture() {
    if (type === 0) return cover || share_picture || video_cover || config.video_default_cover
    if (type === 4) return cover || fallback
    if (type === 1 || isQuestion(post)) return pictures[0]?.image || cover || share_picture || fallback
    if (isQuestionnaire(post))
      return question?.image || share_picture || video_cover || config.video_default_cover || fallback
    const moving = Number(config.tencent_animated_template_id) && cover
    return isFilm(post)
      ? video_cover || moving || config.video_default_cover || share_picture || fallback
      : undefined
  }

  function title() {
    const own = isQuestionnaire(post)
      ? question?.title
      : isOn(post.is_weibo)
        ? withoutMarkup(post.content)
        : post.title
    return Number(share_suffix) ? `${cutTitle(own ?? '')}丨${website_name}` : (own ?? '')
  }

  return { desc: description(), imgUrl: picture() || '', title: title() }
}
