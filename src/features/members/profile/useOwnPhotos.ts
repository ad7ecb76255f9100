import { computed, ref } from 'vue'
import type { CardRecord } from '@/api/members'
import { type Id, isSameId } from '@/api/reply'
import { isAtHand } from '@/kit/files'
import { useWritingUntilSent } from '@/store/keptWriting'
import { pictureAddress } from '@/ui/pictures/picture'
import type { PictureEntry } from '@/ui/pictures/usePictureUploads'
import type { Photo } from './useOwnCard'

interface Changes {
  added: PictureEntry[]
  /** The ids of removed photos. */
  removed: string[]
}

const name = 'photos'
const isAmong = (photos: Photo[], id?: Id) => photos.some(photo => isSameId(photo.id, id))

/** The photos of a card after the changes. */
export const photosAfter = (
  { my_picture = [] }: Partial<CardRecord>,
  { added, removed }: Changes,
): Photo[] => [
  ...my_picture.filter(({ id }) => !removed.includes(String(id))),
  ...added.flatMap(({ src }) =>
    src?.id === undefined || isAmong(my_picture, src.id) ? [] : { id: src.id, path: src.path },
  ),
]

/**
 * The photos on the member's card, while they change them. Changes made on another phone meanwhile are left alone. A
 * member who leaves without saving finds the added photos again later, and the removed ones are back.
 */
export function useOwnPhotos(card: () => CardRecord | undefined) {
  const { writing, open, drop } = useWritingUntilSent<{ added: PictureEntry[] }>()
  open(name, { added: [] })
  if (writing.value)
    writing.value.added = writing.value.added.filter(({ src, filePath }) => src || isAtHand(filePath))
  const removed = ref<string[]>([])

  const changes = computed((): Changes => ({ added: writing.value?.added ?? [], removed: removed.value }))
  const stored = computed(() => card()?.my_picture ?? [])

  const photos = computed<PictureEntry[]>({
    get: () => [
      ...stored.value
        .filter(({ id }) => !changes.value.removed.includes(String(id)))
        .map(({ id, path }) => ({ filePath: pictureAddress(path), src: { id, path } })),
      ...changes.value.added.filter(({ src }) => !isAmong(stored.value, src?.id)),
    ],
    set: entries => {
      const isLeft = ({ id }: Photo) => entries.some(({ src }) => isSameId(src?.id, id))
      writing.value = { added: entries.filter(({ src }) => !isAmong(stored.value, src?.id)) }
      removed.value = stored.value.filter(photo => !isLeft(photo)).map(({ id }) => String(id))
    },
  })

  return {
    photos,
    changes,
    isChanged: computed(() => changes.value.added.length + changes.value.removed.length > 0),
    forget: () => drop(name),
  }
}
