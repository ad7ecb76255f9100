import { computed, ref } from 'vue'
import { phoneItem } from '@/kit/storage'

const levels = {
  normal: { label: '正常', value: 1, rootFontSize: '16px' },
  large: { label: '大', value: 2, rootFontSize: '18px' },
}
type FontLevel = keyof typeof levels

/** Reads a font level in any form in which pages and the site have stored it: as a name, a number or a px size. */
export function normalizeFontLevel(value: unknown): FontLevel {
  const text = String(value ?? '').trim()
  if (text === 'large') return 'large'
  const px = /^(\d+(?:\.\d+)?)\s*px$/i.exec(text)
  if (px) return Number(px[1]) > 16 ? 'large' : 'normal'
  return /^\d+$/.test(text) && Number(text) >= 2 ? 'large' : 'normal'
}

export const fontLevelInfo = (value: unknown) => levels[normalizeFontLevel(value)]

/** The same choice in each form that pages outside the app read. */
const kept = {
  name: phoneItem<string>('fontLevel'),
  value: phoneItem<number>('rootFontSizeValue'),
  size: phoneItem<string>('rootFontSize'),
}
export const chosenFontLevel = () => kept.name.get() ?? kept.value.get() ?? kept.size.get()

/** The text size that the member chose, and what follows from it. */
export function useFontLevel() {
  const fontLevel = ref<FontLevel>('normal')
  const rootSizeValue = computed(() => levels[fontLevel.value].value)
  /** What texts grow by, in px. */
  const rootSize = computed(() => (rootSizeValue.value - 1) * 2)

  return {
    fontLevel,
    rootSizeValue,
    rootSize,
    rootFontSize: computed(() => levels[fontLevel.value].rootFontSize),

    setFontLevel(value: unknown) {
      fontLevel.value = normalizeFontLevel(value)
    },
    keepFontLevel() {
      kept.name.set(fontLevel.value)
      kept.value.set(rootSizeValue.value)
      kept.size.set(levels[fontLevel.value].rootFontSize)
    },

    /** Makes a size in px or rpx larger by the font level; text sizes are made even first. */
    followSysSize(size: number | string, mode: 'text' | '' = ''): string {
      const text = String(size).replace('-', '')
      const sign = String(size).includes('-') ? '-' : ''
      const grow = (size: number) => {
        const whole = Math.trunc(size)
        return whole + (mode === 'text' ? whole % 2 : 0) + rootSize.value
      }
      return text.endsWith('rpx')
        ? `${sign}${grow(parseInt(text) / 2) * 2}rpx`
        : `${sign}${grow(parseInt(text))}px`
    },
  }
}
