import type { Draft } from '../draft'
import { knownForums as forum } from '../known'

/** What members write in the forums that they have founded. */
export const inCircles: Draft[] = [
  {
    by: 18,
    forums: [forum.dialects],
    ago: 210,
    text: '我们重庆管蜻蜓叫“丁丁猫儿”。小时候一直以为它真的是猫。',
    talk: [
      [21, '杭州有的地方叫“蜻子”，我外婆这么说', [18, '记下了，第九十二种']],
      [25, '新会叫“塘尾”，大概因为它总停在池塘边'],
    ],
  },
  {
    by: 36,
    forums: [forum.dialects],
    ago: 260,
    text: '福建这边，番薯、地瓜、山芋是同一个东西，隔一座山就换一个名字。你们那儿呢？',
    talk: [[16, '山东叫地瓜，烤了以后叫“好吃”']],
  },
  {
    by: 21,
    forums: [forum.dialects],
    ago: 330,
    text: '上课问学生“昨天”在家乡话里怎么说，全班四十二个人，一共十一种。最短的一个字，最长的五个字。',
  },
  {
    by: 15,
    forums: [forum.dialects],
    ago: 420,
    text: '东北话里“埋汰”不只是脏。说一个人埋汰，要看语气，有时候是心疼。',
    talk: [[18, '重庆话也有这种词，骂着骂着就亲了']],
  },
  {
    by: 24,
    forums: [forum.neighbours],
    ago: 220,
    text: '今晚八点老地方，三缺一。新手也行，球拍我有多的。',
    talk: [[10, '我来，骑车过去十分钟']],
  },
  {
    by: 10,
    forums: [forum.neighbours],
    ago: 300,
    text: '三号楼下的灯修好了，晚上终于看得见球了。',
  },
]
