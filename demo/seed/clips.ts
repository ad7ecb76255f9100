/*
 * Makes forty video posts with consecutive ids from `clip.first`. Each gets usual values worked
 * out from its index, then whatever `cases` holds for its id, and `publish` fills in the rest. The
 * cases are built once, when the module loads, while each call of `clips` publishes new posts.
 */
import { publicFile } from '../pictures'
import { coursesOnPost } from './courses'
import { type Draft, photo, publish } from './draft'
import { goodsOnPost } from './goods'
import {
  knownClips as clip,
  knownCourses as course,
  knownForums as forum,
  knownGoods as goods,
} from './known'
import type { Post } from './records'
import { video } from './video'

/**
 * Nine subjects against a cycle of six films: index 0 and index 18 share both subject and film,
 * and only the picture's number tells their covers apart.
 */
const subjects = ['sea', 'cat', 'city', 'forest', 'bread', 'dog', 'night', 'snow', 'coffee'] as const

/**
 * Setting all three keeps `publish` from working out its own numbers, so the likes match the
 * title: 999 likes, 999 views.
 */
const counts = (number: number): Partial<Draft> => ({ likes: number, collections: number, views: number })

/** The special features of some videos. */
const cases: Record<number, Partial<Draft>> = {
  [clip.first]: { more: { index_top: 1 } },
  [clip.own]: { by: 1, title: '会员一号自己的视频' },
  [clip.anonymous]: { anonymous: true, title: '匿名发布的视频' },
  [clip.sameAuthor]: { by: 14 },
  [clip.sameAuthor + 1]: { by: 14 },
  [clip.sameAuthor + 2]: { by: 14 },
  [clip.sameFilm]: { more: { video_url: publicFile('video/film2.mp4') } },
  [clip.sameFilm + 1]: { more: { video_url: publicFile('video/film2.mp4') } },
  [clip.untitled]: { title: '' },
  [clip.withoutCover]: { title: '没有封面', more: { video_cover: '', animated_cover: '' } },
  [clip.withoutAddress]: { title: '没有视频地址', more: { video_url: '' } },
  [clip.broken]: { title: '视频文件已丢失', more: { video_url: publicFile('video/lost.mp4') } },
  [clip.almostLong]: { title: '差一秒五分钟', more: { video_url_time: 299 } },
  [clip.long]: {
    title: '正好五分钟，播放一遍就停',
    more: { video_url_time: 300, video_url: publicFile('video/long.mp4') },
  },
  [clip.silent]: { title: '没有声音', more: { video_url: publicFile('video/silent.mp4') } },
  [clip.goods]: {
    title: '两件商品和一个专栏',
    more: {
      product_id: goodsOnPost(goods.tripod, goods.lamp),
      column_id: coursesOnPost(course.shortFilms),
    },
  },
  [clip.column]: { title: '只有一个专栏', more: { column_id: coursesOnPost(course.shortFilms) } },
  [clip.everything]: {
    title: '标题很长很长的一个视频：话题、简介、提到的会员和部门、所属版块，全部都有，展开以后才看得见',
    text: '第一行简介。\n第二行简介，也写得很长，长到一行放不下，需要换到下一行继续写。\n第三行。\n第四行。\n第五行。\n第六行看不见。',
    topics: [1, 2],
    more: {
      at_user: [{ uid: 12, nickname: '小满' }],
      at_attention_user: [{ uid: 14, nickname: '阿浪' }],
      at_department: [{ dep_name: '编辑部' }],
    },
  },
  [clip.markup]: {
    title: '简介里有标记和表情',
    more: { summary: '<p>第一段，<b>加粗</b>[Smiling]</p><p>第二段 &amp; 其他[Heart]</p>' },
  },
  ...Object.fromEntries(
    [999, 1000, 9999, 10000, 123456].map((number, index) => [
      clip.counts + index,
      { title: `${number} 个赞`, ...counts(number) },
    ]),
  ),
}

/** Forty videos, which only the video channels show. */
export const clips = (): Post[] =>
  Array.from({ length: 40 }, (_, index) => {
    // The ids run from `clip.first` to `clip.first + 39`; a case outside that range would have no
    // effect.
    const id = clip.first + index
    const subject = subjects[index % subjects.length] ?? 'sea'
    // `more` is taken out because spreading it with `own` would replace the whole object, and the
    // cover and film from `video` would be lost.
    const { more, ...own } = cases[id] ?? {}
    // Runs from 1 to 6 and starts again: index 3 and index 9 both get film 4.
    const film = 1 + (index % 6)
    // Film 4 gets a cover in landscape format, the others an upright one.
    const cover = film === 4 ? photo(subject, index + 1, 1280, 720) : photo(subject, index + 1, 720, 1280)
    // Later spreads win, so a case can replace a value even with an empty string. Authors run from
    // 3 to 27, and index 25 starts again at 3. A higher id means an older post, by three hours
    // each.
    return publish(id, {
      type: 6,
      by: 3 + (index % 25),
      ago: 150 + index * 3,
      title: `第${index + 1}个短片`,
      text: '看画面里的数字，就知道播放的是哪一个。',
      forums: [forum.video],
      guests: index % 7,
      ...own,
      more: { ...video(cover, `film${film}`), ...more },
    })
  })
