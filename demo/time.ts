/** The community's clock: "2025-03-01 08:30", so many minutes ago. */
export const timeAgo = (minutes: number) =>
  new Date(Date.now() - minutes * 60_000).toLocaleString('sv-SE', { timeZone: 'Asia/Shanghai' }).slice(0, 16)
