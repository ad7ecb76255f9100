/*
 * Checks icon and viewability with one table: only the last suffix counts, in either case, and
 * unknown or absent ones get the general icon.
 */
import { expect, test } from 'vitest'
import { fileIconFor, isViewable } from './fileIcon'

test.each([
  ['a.b.docx', 'attachment_new/word.png', true],
  ['a.zip', 'attachment_new/zip.png', false],
  ['PHOTO.JPG', 'attachment_new/jpg.png', true],
  ['pdf', 'icons/document-24-regular.png', false],
  ['a.constructor', 'icons/document-24-regular.png', false],
])('%s has the icon %s, can be looked at: %s', (name, icon, viewable) => {
  expect(fileIconFor(name)).toContain(`/${icon}`)
  expect(isViewable(name)).toBe(viewable)
})
