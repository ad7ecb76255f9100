/*
 * Turns compact question records into drafts of type 12. The helper takes the four numbers of a
 * question as one tuple, wraps the forum in a one-element list and puts the reward beside a fixed
 * look of 0. The exported list is built from it once, on loading. Questions without pictures get
 * an empty list from the default parameter.
 */
import { type Draft, photo, type Talk } from '../draft'
import { knownForums as forum } from '../known'
import type { Photo } from '../records'

/** Solved questions whose answers everybody may read; the first answer is the accepted one. */
const asked = (
  [by, fid, ago, reward]: [by: number, fid: number, ago: number, reward: number],
  title: string,
  text: string,
  talk: Talk[],
  photos: Photo[] = [],
): Draft => ({ type: 12, by, ago, title, text, talk, photos, forums: [fid], question: { reward, look: 0 } })

/**
 * The tuple reads member, forum, age, reward. All four are numbers, so the compiler can't notice
 * two that are swapped. [12, forum.digital, 11, 30] gives a question by member 12, aged 11, with a
 * reward of 30; a reward of 0 is still written into the draft. Put a new answer below the first
 * unless it is meant to be the accepted one.
 */
export const questions: Draft[] = [
  asked(
    [12, forum.digital, 11, 30],
    '键盘上洒了半杯豆浆，还有救吗？',
    '已经断电倒扣晾了两个小时，空格和右边几个键按下去不弹。',
    [
      [13, '有救，但要快。拔下键帽，用纯净水擦一遍，豆浆干了会粘死。晾满24小时再通电，千万别用吹风机热风。'],
      [28, '同款经历，最后换了三个轴，花了十二块钱。'],
    ],
    [photo('desk', 7)],
  ),
  asked([4, forum.kitchen, 37, 0], '炖肉总是柴，到底是哪一步错了？', '用的是猪腿肉，大火炖了一个半小时。', [
    [25, '两个问题：腿肉太瘦，换成五花或者梅花；水开以后一定转最小火，汤面只冒小泡。大火会把水分逼出来。'],
    [16, '焖好别急着出锅，泡在汤里半小时再热一次，差别很大。'],
  ]),
  asked(
    [18, forum.hiking, 61, 10],
    '第一次买登山鞋，大一码还是正码？',
    '平时穿38，脚背有点高，主要走周末的短线。',
    [
      [3, '大半码到一码，穿上厚袜子，脚尖顶到头，脚后跟能塞进一根手指就对了。下山的时候你会感谢这根手指。'],
      [20, '记得下午去试，脚会比早上大一点。'],
    ],
  ),
  asked(
    [9, forum.pets, 105, 20],
    '刚接回家的小猫一直躲在床底，要不要把它抱出来？',
    '第三天了，晚上会自己出来吃东西。',
    [
      [22, '不要抱。它肯吃就没事，坐在地上看书，别看它。一般一周以内会自己过来闻你。'],
      [6, '放一件你穿过的旧衣服在床边，它会熟悉你的味道。'],
    ],
    [photo('cat', 14)],
  ),
  asked(
    [24, forum.cycling, 180, 0],
    '骑车膝盖外侧疼，是不是座椅高度不对？',
    '每次骑到二十公里左右开始疼，休息一天就好。',
    [
      [10, '多半是座椅偏高或者锁鞋角度太内扣。先降五毫米骑一周，再动别的，一次只改一个地方。'],
      [21, '也去看看医生，排除一下髂胫束的问题。'],
    ],
  ),
]
