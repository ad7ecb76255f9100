/*
 * Suggests up to six forums and six topics, and turns one of the site's own pictures into a data
 * address.
 */
import { type Paths, ok, refuse } from '../call'
import { forumsFor } from '../community/forums'
import { topicsFor } from '../community/topics'
import { fileAnswer } from '../files'

/** The calls that the app's AI features need. */
export const suggestions: Paths = {
  'vyapi/com/getAiRecommend': call =>
    ok({
      forum: forumsFor(call)
        .slice(0, 6)
        .map(({ id, name }) => ({ id, name })),
      topic: topicsFor(call)
        .slice(0, 6)
        .map(({ id, title }) => ({ id, name: title })),
    }),

  'commonapi/index/imageToBase64': async ({ site, fields }) => {
    // Takes what follows the `public` folder: "public/a/b.png" gives "a/b.png". An address without
    // that folder leaves `path` undefined and is refused.
    const [, path] = String(fields.image_src).split(/\/public\/|^public\//)
    const file = path && (await fileAnswer(site, path))
    if (!file || !file.ok) return refuse('图片不存在')
    const content = Buffer.from(await file.arrayBuffer()).toString('base64')
    return ok(`data:${file.headers.get('Content-Type')};base64,${content}`)
  },
}
