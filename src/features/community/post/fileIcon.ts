/*
 * Sorts files into kinds by the suffix of their name; the kind names the icon and decides whether
 * a file can be viewed.
 */
import { getStaticFilePath } from '@/api/settings'

const kinds = {
  ai: 'ai cdr svg',
  excel: 'xls xlsx',
  gif: 'gif',
  code: 'html xml json css js ts jsx tsx vue php java c py dart',
  jpg: 'jpg webp jpeg bmp',
  music: 'mp3 wma aac wav flac',
  pdf: 'pdf',
  png: 'png apng',
  ppt: 'ppt pptx',
  psd: 'psd',
  txt: 'txt md',
  video: 'mp4 avi wmv rmvb mkv mepg mov flv',
  word: 'doc docx',
  zip: 'zip 7z rar',
}
/**
 * Turned round, from suffix to kind. A `Map` finds nothing for "constructor", where a plain object
 * would find an inherited member.
 */
const icons = new Map(
  Object.entries(kinds).flatMap(([icon, suffixes]) => suffixes.split(' ').map(suffix => [suffix, icon])),
)

const suffixOf = (name: string) => /\.(\w+)$/.exec(name.toLowerCase())?.[1] ?? ''

export function fileIconFor(name: string) {
  const icon = icons.get(suffixOf(name))
  return getStaticFilePath(icon ? `attachment_new/${icon}.png` : 'icons/document-24-regular.png')
}

/**
 * Kinds, not suffixes: "jpg" lets webp and bmp through as well.
 */
const viewable = ['jpg', 'png', 'gif', 'pdf', 'word', 'excel', 'ppt', 'txt']

/** Pictures and documents that the file store can show without a download. */
export const isViewable = (name: string) => viewable.includes(icons.get(suffixOf(name)) ?? '')
