/*
 * Builds the seed's channels, and beside them a list of channel ids in an order of its own. A
 * channel gets its content in one of two ways: it has either a `sign` or a `carries` filter, never
 * both. Channels, forums and members are named through the constants of `./known`, so both lists
 * use the same ids.
 */
import { knownChannels as channel, knownForums as forum, knownMembers as member } from './known'
import type { Channel } from './records'

/**
 * A function, so each call makes new objects and a change to one result doesn't reach the next.
 * The `forums` filters and `admins` hold ids, not records.
 */
export const channels = (): Channel[] => [
  { id: channel.follow, title: '关注', sign: 'guanzhu', fixed: true },
  { id: channel.recommend, title: '推荐', carries: {}, fixed: true },
  { id: channel.forum, title: '版块', sign: 'quanzi' },
  { id: channel.topic, title: '话题', sign: 'huanti' },
  { id: channel.waterfall, title: '逛逛', carries: { photos: true }, columns: true },
  {
    id: channel.video,
    title: '视频',
    carries: { types: [6], clips: 'alone' },
    immersive: true,
    fixed: true,
  },
  {
    id: channel.outdoors,
    title: '户外',
    carries: { forums: [forum.hiking, forum.cycling] },
    suggested: true,
    takes: { admins: [member.channelEditor, member.admin], intro: '山里、海边和路上的事。' },
  },
  {
    id: channel.food,
    title: '美食',
    carries: { forums: [forum.kitchen, forum.balcony] },
    suggested: true,
    takes: { admins: [], reviewed: true, intro: '只收自己做过、吃过的。\n请附上<b>做法</b>或者地址。' },
  },
  { id: channel.questions, title: '问答', carries: { types: [12] }, suggested: true },
  { id: channel.live, title: '直播', sign: 'weixinzhibo' },
  { id: channel.long, title: '长列表', carries: { long: true }, hidden: true },
  { id: channel.mixed, title: '混排', carries: { clips: 'mixed' }, immersive: true, hidden: true },
  {
    id: channel.mixedColumns,
    title: '混排双列',
    carries: { clips: 'mixed' },
    immersive: true,
    columns: true,
    hidden: true,
  },
  {
    id: channel.reading,
    title: '读书',
    carries: { forums: [forum.books] },
    optional: true,
    suggested: true,
    takes: { admins: [], intro: '读完的、没读完的，都欢迎。' },
  },
  { id: channel.pets, title: '萌宠日常', carries: { forums: [forum.pets] }, optional: true, suggested: true },
  {
    id: channel.gadgets,
    title: '数码',
    carries: { forums: [forum.digital] },
    optional: true,
    takes: { admins: [], full: true, intro: '先看看有没有人写过。' },
  },
  { id: channel.untitled, title: '', carries: { forums: [forum.street] }, hidden: true },
]

/**
 * Unlike `channels()` this is one shared array, so a change in place stays for everyone who
 * imports it. Each id also occurs in `channels()`, but the order differs: live comes before food
 * here. The untitled channel is listed although it is hidden.
 */
export const editorsChannels: number[] = [
  channel.follow,
  channel.recommend,
  channel.live,
  channel.food,
  channel.untitled,
  channel.video,
  channel.outdoors,
]
