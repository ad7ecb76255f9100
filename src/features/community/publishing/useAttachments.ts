import { uploadFile } from '@/api/upload'
import { toast } from '@/kit/dialogs'
import { chooseFiles } from '@/kit/media'
import { useInit } from '@/store/init'
import { useSending } from './useSending'
import { useOpenWriting } from './useWriting'
import type { PickedFile } from './writing'

const megabyte = 1024 * 1024
const largest = 10

/** The files of a writing: they are sent while the member goes on writing. */
export function useAttachments() {
  const { writing } = useOpenWriting()
  const init = useInit()
  const sendPart = useSending()

  async function send(file: PickedFile) {
    const hasArrived = await sendPart(file, uploadFile, ({ id, name, size }) => ({ id, name, size }))
    if (hasArrived) toast('上传成功')
    if (hasArrived === false) drop(file)
  }

  async function add() {
    const most = Number(init.config.file_max_count) || 0
    const isFull = () => writing.files.length >= most
    const tellFull = () => toast(`上传文件最多添加${most}个附件`)
    if (isFull()) return tellFull()
    for (const { file, name, size } of await chooseFiles()) {
      if (isFull()) return tellFull()
      if (size > largest * megabyte) toast(`附件不能超过${largest}MB`)
      else void send(writing.files[writing.files.push({ id: '', name, size, local: file }) - 1])
    }
  }

  function drop(file: PickedFile) {
    file.local = undefined
    writing.files = writing.files.filter(other => other !== file)
  }
  function remove(file: PickedFile) {
    toast(`移除附件:${file.name}`)
    drop(file)
  }

  return { add, send, remove }
}
