import { answerOf } from './answerOf'
import { ask, dialogs } from './dialogs'
import { shell } from './shell'

/** Why the app needs what the phone guards. */
const reasons = {
  WRITE_EXTERNAL_STORAGE: {
    title: '对存储空间/照片权限申请说明',
    text: '便于您使用该功能上传您的照片/图片/视频/文件/及用于更换头像、发布内容等场景中读取和写入相册和文件内容。',
  },
  CAMERA: {
    title: '对相机/摄像头权限申请说明',
    text: '便于您使用该功能拍照上传您的照片/视频及用于更换头像、发布内容等场景中使用',
  },
  RECORD_AUDIO: {
    title: '对麦克风权限申请说明',
    text: '便于您使用该功能进行录音发布语音内容等场景中使用',
  },
}

/** The phone answers at once when its question is closed. */
const manner = { patience: 1000 }

/** Asks the phone's owner to allow something, unless they have. While the phone asks, the reason stands above. */
export async function mayUse(permission: keyof typeof reasons) {
  const { permissions } = shell
  if (!permissions) return true
  const name = `android.permission.${permission}`
  const isGranted = () => answerOf(() => permissions.isGranted(name), manner).catch(console.error)
  const before = await isGranted()
  if (before) return true
  if (before === false) dialogs.reason = reasons[permission]
  const answer = await answerOf(() => permissions.request(name), manner).catch(console.error)
  dialogs.reason = undefined
  const question = { title: '温馨提示', content: '还没有该权限，立即去设置开启？', confirmText: '去设置' }
  if (answer === 'never' && (await ask(question))) permissions.openSettings()
  // Whatever else it has said, the phone knows.
  return answer === 'granted' || (await isGranted()) === true
}
