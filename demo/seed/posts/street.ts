/*
 * Generates thirty short posts for one forum from two lists of captions, instead of writing each
 * out. Captions from the first list get one to three pictures, and those from the second get none.
 * Authors, ages and pictures are all computed from the position in the joined list, so inserting a
 * caption shifts them for those after it. Each call returns new drafts.
 */
import { type Draft, photo, upright } from '../draft'
import { knownForums } from '../known'

/**
 * The bar separates captions, so none may contain one. These 24 come first and take positions 0 to
 * 23. Position 5 gets 1 + 5 % 3 = 3 upright street pictures, numbered 20, 21 and 22; the remainder
 * by 25 keeps numbers within 5 to 29.
 */
const seen =
  '雨停后的第一分钟，整条街都在发亮。|卖报亭关了，灯还亮着。|等红灯的人里，只有他在看天。|同一个路口，第七十二次。|收摊前的十分钟最好拍。|伞比人先转过街角。|修表师傅的放大镜里有一扇窗。|早班车，靠窗的人都睡着了。|这面墙每个月换一次颜色。|他们在讨论晚饭，我在等影子。|快递车后面坐着一条狗。|把反光当主角试试看。|理发店的转灯，转了三十年。|雾天别急着收相机。|下班的人流像一条河。|最后一张胶卷，留给了这只猫。|隔着玻璃拍，别擦玻璃。|桥下的棋局，围了六个人。|太阳只在这条巷子里停四分钟。|菜场的顶棚，是天然的柔光箱。|拍糊了，但是喜欢。|老码头的栏杆又刷了一遍漆。|有人在天台上练小号。|面馆的蒸汽，挡住了半张脸。'.split(
    '|',
  )

/**
 * A caption repeated from the list above would be found there by its text and get pictures too.
 */
const asked =
  '28和35，扫街只带一支你带哪支？|被拍的人走过来让你删，你怎么说？|大家一天会拍多少张？|有没有人愿意一起走一遍老城墙？|黑白是后期转，还是直接用黑白模式拍？|手机扫街，音量键当快门方便吗？'.split(
    '|',
  )

/**
 * Authors take turns: position 7 comes back to member 8.
 */
const by = [8, 20, 1, 23, 12, 35, 29]

/** Fills the lists of one forum, so that it has several pages of everything. */
export const street = (): Draft[] =>
  [...seen, ...asked].map((text, index) => ({
    by: by[index % by.length] ?? 8,
    forums: [knownForums.street],
    ago: 150 + index * 21,
    text,
    photos: seen.includes(text)
      ? Array.from({ length: 1 + (index % 3) }, (_, place) =>
          (index % 2 ? upright : photo)(index % 4 ? 'street' : 'night', 5 + ((index * 3 + place) % 25)),
        )
      : [],
  }))
