/** 65 as "01:05"; with hours when the whole recording needs them. */
export function clockTime(seconds: number, whole: number) {
  const parts = [Math.floor(seconds / 60) % 60, Math.floor(seconds) % 60]
  if (whole >= 3600) parts.unshift(Math.floor(seconds / 3600))
  return parts.map(part => String(part).padStart(2, '0')).join(':')
}
