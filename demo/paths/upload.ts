import { type Paths, loggedIn, ok, refuse } from '../call'
import { publicFile } from '../pictures'

const largest = 10 * 1024 * 1024
/** Not SVG: it may carry scripts. */
const kinds = new Map([
  ['image/jpeg', 'jpg'],
  ['image/png', 'png'],
  ['image/gif', 'gif'],
  ['image/webp', 'webp'],
])

export const upload: Paths = {
  'vyapi/common/uploadPicture': call => {
    loggedIn(call)
    const { file } = call.fields
    const kind = file instanceof File && kinds.get(file.type)
    if (!kind) return refuse('请选择图片')
    if (file.size > largest) return refuse('图片不能超过 10MB')
    const name = `${call.site.uploads.size + 1}.${kind}`
    call.site.uploads.set(name, file)
    return ok({ path: `/public/member/${name}`, url: publicFile(`member/${name}`) })
  },
}
