import { type Paths, ok, pageOf } from '../call'

export const rank: Paths = {
  'commonapi/rank/TopicRankList': ({ site, fields }) => {
    const topics = [...site.community.topics].sort((one, other) => other.views - one.views)
    return ok(pageOf(topics, fields, 20).map(({ id, title, views }) => ({ id, title, view_count: views })))
  },
}
