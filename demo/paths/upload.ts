/*
 * Takes pictures, files, recordings and videos and hands them to the upload store. Each call
 * answers in the shape its caller expects, with the address of the kept file, or refuses when the
 * store kept nothing.
 */
import { type Paths, loggedIn, ok, refuse } from '../call'
import { siteAddress } from '../pictures'
import { sentFiles, keepFile, keepPicture, uploadsOf } from '../uploads'

const largest = 10 * 1024 * 1024

export const upload: Paths = {
  'vyapi/common/uploadPicture': async call => {
    loggedIn(call)
    const { file } = call.fields
    // Only a real `File` has a size to check; other values go on to `keepPicture`, whose empty
    // result leads to the refusal below.
    if (file instanceof File && file.size > largest) return refuse('图片不能超过 10MB')
    const kept = await keepPicture(call.site, file)
    return kept ? ok({ id: uploadsOf(call.site).size, ...kept }) : refuse('请选择图片')
  },

  'commonapi/tencent/uploadFile': call => {
    loggedIn(call)
    const files = sentFiles(call.site)
    const kept = keepFile(call.site, call.fields.file)
    if (!kept) return refuse('请选择文件')
    // The id comes from the length before the push: the first file gets 50000, the next 50001.
    // Removing entries from this list would make ids repeat.
    files.push({ id: 50_000 + files.length, ...kept })
    return ok(files.at(-1))
  },
  'commonapi/tencent/uploadAudio': ({ site, fields }) => {
    // The last part of the address serves as the id: "a/b/c.mp3" gives "c.mp3".
    const kept = keepFile(site, fields.file)
    return kept ? ok({ file_id: kept.url.split('/').at(-1), media_url: kept.url }) : refuse('请选择录音')
  },

  /** The site is its own video cloud: the signature is the address that takes the file. */
  'commonapi/Index/createSignature': call => {
    loggedIn(call)
    return ok({ signature: `${siteAddress}demo/video` })
  },
  'demo/video': ({ site, fields }) => {
    const kept = keepFile(site, fields.file)
    return kept ? ok({ fileId: kept.url.split('/').at(-1), video: { url: kept.url } }) : refuse('请选择视频')
  },
}
