import { knownChannels as channel, knownForums as forum } from './known'
import type { Channel } from './records'

export const channels = (): Channel[] => [
  { id: channel.follow, title: '关注' },
  { id: channel.recommend, title: '推荐', carries: {} },
  { id: channel.forum, title: '版块' },
  { id: channel.topic, title: '话题' },
  { id: channel.waterfall, title: '逛逛', carries: { photos: true }, columns: true },
  { id: channel.video, title: '视频', carries: { types: [6], clips: 'alone' }, immersive: true },
  { id: channel.outdoors, title: '户外', carries: { forums: [forum.hiking, forum.cycling] } },
  { id: channel.food, title: '美食', carries: { forums: [forum.kitchen, forum.balcony] } },
  { id: channel.questions, title: '问答', carries: { types: [12] } },
  { id: channel.live, title: '直播', sign: 'weixinzhibo' },
  { id: channel.long, title: '长列表', carries: { long: true } },
  { id: channel.mixed, title: '混排', carries: { clips: 'mixed' }, immersive: true },
  {
    id: channel.mixedColumns,
    title: '混排双列',
    carries: { clips: 'mixed' },
    immersive: true,
    columns: true,
  },
]
