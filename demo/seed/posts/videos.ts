/*
 * Builds video posts from a title, a line of text and a cover picture. Each entry picks a tall or
 * a wide cover, and clip passes it to video(), whose result becomes the draft's extra fields. The
 * list is built once on loading and shared by its importers.
 */
import { type Draft, photo } from '../draft'
import { knownForums as forum } from '../known'
import type { Photo } from '../records'
import { video } from '../video'

/**
 * The cover reaches the draft only through video(); the photos field stays unset. Type 6 and the
 * video forum are fixed here, so entries can't differ in them.
 */
const clip = (
  by: number,
  ago: number,
  title: string,
  text: string,
  cover: Photo,
  talk: Draft['talk'],
): Draft => ({
  type: 6,
  by,
  ago,
  title,
  text,
  talk,
  forums: [forum.video],
  more: video(cover),
})

/**
 * 720 wide and 1280 high, a ratio of 9 to 16. It is local to this module and separate from the
 * helper of the same name that other lists import.
 */
const upright = (subject: Photo['subject'], number: number) => photo(subject, number, 720, 1280)
const wide = (subject: Photo['subject'], number: number) => photo(subject, number, 1280, 720)

/**
 * The two leading numbers are the member and the age: clip(22, 5, …) is by member 22, aged 5.
 */
export const videos: Draft[] = [
  clip(22, 5, '猫和扫地机器人的第一次会面', '前三十秒双方都很克制。', upright('cat', 12), [
    [7, '猫赢了吗？', [22, '机器人现在住在它的窝里']],
    [12, '它俩会成为朋友的'],
  ]),
  clip(5, 16, '面包进烤箱的四十分钟，压缩成十二秒', '最后两秒请打开声音，脆皮在唱歌。', upright('bread', 8), [
    [4, '听到了！！'],
    [26, '这个声音可以做闹钟'],
  ]),
  clip(10, 29, '下坡过弯，重心应该放在哪里', '外侧脚踩到底，眼睛看出口，别捏死前刹。', wide('road', 6), [
    [24, '看出口这一点救了我'],
    [3, '请戴头盔[Hands]'],
  ]),
  clip(15, 46, '零下二十五度泼水成冰', '一次成功，没有第二壶热水了。', upright('snow', 5), [
    [11, '这也太浪漫了'],
    [14, '我们这儿泼出去还是水'],
  ]),
  clip(17, 68, '一块废木板变成勺子的全过程', '一共三个晚上，磨坏两张砂纸。', wide('wood', 9), [
    [29, '好解压'],
    [36, '想要一把炒菜用'],
  ]),
  clip(23, 97, '沙漠公路上的三分钟日出', '车停在路边，没有别的人。', wide('road', 9), [
    [20, '颜色变化太快了'],
    [1, '把手机横过来看的'],
  ]),
  clip(8, 135, '城市的晚高峰，从二十楼看', '三万辆车，一条光的河。', upright('night', 4), [
    [35, '原来我也是其中一个光点'],
  ]),
]
