import { type Paths, loggedIn, ok, refuse } from '../call'
import { keepPicture } from '../uploads'

const largest = 10 * 1024 * 1024

export const upload: Paths = {
  'vyapi/common/uploadPicture': call => {
    loggedIn(call)
    const { file } = call.fields
    if (file instanceof File && file.size > largest) return refuse('图片不能超过 10MB')
    const kept = keepPicture(call.site, file)
    return kept ? ok(kept) : refuse('请选择图片')
  },
}
