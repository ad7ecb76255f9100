import Squire from 'squire-rte'
import { onBeforeUnmount, onMounted, reactive, ref, type Ref, watch } from 'vue'
import { useKeyboard } from '@/kit/keyboard'
import { onPageHide, onPageShow, usePageContext } from '@/kit/page'
import { fromEditable, toEditable } from './bodyHtml'
import { bodyPictures, updatePictures, withStored } from './bodyPictures'

export type TextStyle = 'bold' | 'italic' | 'strike'
export type Size = 'big' | 'small' | 'normal'
export type List = 'order' | 'disorder'
export type Align = 'justify' | 'left' | 'center' | 'right'

export type RichField = Omit<ReturnType<typeof useRichField>, 'covered'>

const tags: Record<TextStyle, string> = { bold: 'b', italic: 'i', strike: 's' }
const sizes: Record<Size, string> = {
  big: 'font-size:22px;font-weight:600',
  small: 'font-size:18px;font-weight:500',
  normal: '',
}
const headings = 'h1,h2,h3,h4,h5,h6'

/** Makes an element a field for formatted text, the body of a writing. */
export function useRichField(root: Ref<HTMLElement | null>, writing: () => { content: string }) {
  const { scroller } = usePageContext()
  const { height: keyboard } = useKeyboard()
  /** How much of the screen's lower end a panel hides, in px. */
  const covered = ref(0)
  let editor: Squire | undefined
  /** The content that this field shows, and the same as the field gives it back before any change. */
  let shown = ''
  let unchanged = ''
  let isCovered = false

  /** The formats of the text at the cursor. */
  const marks = reactive({
    bold: false,
    italic: false,
    strike: false,
    /** The colour as the browser writes it; empty for the usual one. */
    color: '',
    size: 'normal' as Size,
    list: undefined as List | undefined,
    align: 'justify' as Align,
  })

  function place() {
    const node = editor?.getSelection().startContainer
    return node instanceof HTMLElement ? node : node?.parentElement
  }

  function readMarks() {
    if (!editor) return
    marks.bold = editor.hasFormat(tags.bold)
    marks.italic = editor.hasFormat(tags.italic)
    marks.strike = editor.hasFormat(tags.strike)
    marks.color = editor.getFontInfo().color ?? ''
    const sized = place()?.closest<HTMLElement>('[style*=font-size]')
    // Sizes set outside of the field are the app's own, not the text's.
    const fontSize = sized && root.value?.contains(sized) ? sized.style.fontSize : ''
    const heading = place()?.closest(headings)?.tagName
    const px = parseFloat(fontSize) || (heading ? (heading < 'H3' ? 22 : 18) : 0)
    marks.size = px >= 20 ? 'big' : px >= 18 ? 'small' : 'normal'
    const list = place()?.closest('ol,ul')
    marks.list = list ? (list.tagName === 'OL' ? 'order' : 'disorder') : undefined
    const side = place()?.closest<HTMLElement>('[style*=text-align]')?.style.textAlign
    marks.align = side === 'left' || side === 'center' || side === 'right' ? side : 'justify'
  }

  /** Scrolls the line with the cursor above the keyboard, or the panel in its place. */
  function showCursor() {
    const box = scroller.value
    if (!editor || !box || isCovered) return
    const line = [...editor.getSelection().getClientRects()].at(-1) ?? place()?.getBoundingClientRect()
    const end = box.getBoundingClientRect().bottom - Math.max(keyboard.value, covered.value) - 100
    if (line && line.bottom > end) box.scrollTop += line.bottom - end
  }

  function changed() {
    if (!editor || isCovered) return
    const html = fromEditable(editor.getHTML())
    if (html === unchanged) return
    writing().content = shown = unchanged = html
    showCursor()
  }

  /** The editor, where a new line after a heading is plain text again. */
  class Field extends Squire {
    override splitBlock(lineBreakOnly: boolean, range?: Range) {
      super.splitBlock(lineBreakOnly, range)
      readMarks()
      const line = place()?.closest(`p,div,${headings}`)
      if (!lineBreakOnly && marks.size !== 'normal' && !line?.textContent?.replace(/\u200b/g, ''))
        resize('normal')
      return this
    }
  }

  /** Takes over the addresses of stored pictures. They may come while this field is covered, or before it exists. */
  function takeStored() {
    const { content } = writing()
    const stored = withStored(content)
    if (shown === content) shown = stored
    if (stored !== content) writing().content = stored
  }

  function takeOver() {
    takeStored()
    const { content } = writing()
    if (!editor || content === shown) return
    editor.setHTML(content)
    shown = content
    unchanged = fromEditable(editor.getHTML())
  }

  onMounted(() => {
    if (!root.value) return
    editor = new Field(root.value, {
      blockTag: 'P',
      addLinks: false,
      sanitizeToDOMFragment: (html, { _root: { ownerDocument } }) => {
        const fragment = ownerDocument.createDocumentFragment()
        fragment.append(...toEditable(html).childNodes)
        updatePictures(fragment)
        return fragment
      },
    })
    editor.addEventListener('input', changed)
    for (const event of ['pathChange', 'select', 'cursor', 'input']) editor.addEventListener(event, readMarks)
    takeOver()
  })
  onBeforeUnmount(() => editor?.destroy())

  onPageHide(() => (isCovered = true))
  // The text may have been changed on another page, and further below while this one shows.
  onPageShow(() => {
    isCovered = false
    takeOver()
  })
  watch(
    () => writing().content,
    () => isCovered || takeOver(),
  )
  watch(
    bodyPictures,
    () => {
      if (root.value) updatePictures(root.value)
      takeStored()
    },
    { flush: 'sync' },
  )
  watch(covered, showCursor, { flush: 'post' })
  // The keyboard also opens for the title.
  watch(keyboard, () => root.value?.matches(':focus') && showCursor(), { flush: 'post' })

  /** Sets the size of the selected text or, when nothing is selected, of the line. */
  function formatLine(style: string) {
    if (!editor) return
    const range = editor.getSelection()
    const { startContainer, startOffset, collapsed } = range
    if (collapsed)
      editor.forEachBlock(line => {
        if (line.textContent) range.selectNodeContents(line)
      }, false)
    const isLine = collapsed && !range.collapsed
    editor.changeFormat(
      style ? { tag: 'span', attributes: { class: 'size', style } } : null,
      { tag: 'span', attributes: { class: 'size' } },
      range,
    )
    if (!isLine) return
    const cursor = editor.getSelection()
    cursor.collapse()
    if (startContainer.isConnected) cursor.setStart(startContainer, startOffset)
    cursor.collapse(true)
    editor.setSelection(cursor)
  }

  function withoutHeading(lines: DocumentFragment) {
    for (const heading of lines.querySelectorAll(headings)) {
      const line = lines.ownerDocument.createElement('p')
      line.append(...heading.childNodes)
      heading.replaceWith(line)
    }
    return lines
  }

  function resize(size: Size) {
    if (place()?.closest(headings)) editor?.modifyBlocks(withoutHeading)
    formatLine(sizes[size])
  }

  return {
    marks,
    covered,
    cover: (height: number) => void (covered.value = height),
    showCursor,

    toggle(mark: TextStyle) {
      const format = { tag: tags[mark] }
      if (editor?.hasFormat(format.tag)) editor.changeFormat(null, format)
      else editor?.changeFormat(format)
    },
    setColor: (color: string) => editor?.setTextColor(color),
    setAlign: (align: Align) => editor?.setTextAlignment(align),
    setSize(size: Size) {
      if (size === 'normal' && marks.list) editor?.removeList()
      resize(size)
    },
    toggleList(list: List) {
      if (marks.list === list) editor?.removeList()
      else if (list === 'order') editor?.makeOrderedList()
      else editor?.makeUnorderedList()
    },

    /** Inserts a text at the cursor, even when the keyboard is closed. */
    insertText: (text: string) => editor?.insertPlainText(text, false),
    deleteBack(shorten: (text: string) => string) {
      const cursor = editor?.getSelection()
      if (!cursor || !(cursor.startContainer instanceof Text)) return
      cursor.setStart(
        cursor.startContainer,
        shorten(cursor.startContainer.data.slice(0, cursor.startOffset)).length,
      )
      editor?.saveUndoState(cursor)
      cursor.deleteContents()
      editor?.setSelection(cursor)
    },
    insertPicture(address: string, breaksLine = false) {
      editor?.insertImage(address, { width: '100%' })
      if (breaksLine) editor?.splitBlock(false)
      changed()
    },

    tapped(event: MouseEvent) {
      const { target } = event
      if (!(target instanceof HTMLImageElement)) return
      // Otherwise the library would show handles for a mouse.
      event.stopPropagation()
      const behind = target.ownerDocument.createRange()
      behind.setStartAfter(target)
      editor?.setSelection(behind)
    },
  }
}
