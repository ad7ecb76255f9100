/** 12345 as "1.23万". */
export const inTenThousands = (count: number) =>
  count < 10_000 ? String(count) : `${Math.round(count / 100) / 100}万`
