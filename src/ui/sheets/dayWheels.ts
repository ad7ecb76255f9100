const numbers = (first: number, last: number, unit: string) =>
  Array.from({ length: last - first + 1 }, (_, index) => {
    const value = String(first + index).padStart(2, '0')
    return { value, text: value + unit }
  })

/** What wheels for a day hold, nothing before `first` or after `last`: years, months and days. */
export function dayColumns([year = '', month = '']: string[], first: Date, last: Date) {
  const isYearOf = (end: Date) => Number(year) === end.getFullYear()
  const isMonthOf = (end: Date) => isYearOf(end) && Number(month) === end.getMonth() + 1
  const length = new Date(Number(year), Number(month), 0).getDate()
  return [
    numbers(first.getFullYear(), last.getFullYear(), '年'),
    numbers(isYearOf(first) ? first.getMonth() + 1 : 1, isYearOf(last) ? last.getMonth() + 1 : 12, '月'),
    numbers(isMonthOf(first) ? first.getDate() : 1, isMonthOf(last) ? last.getDate() : length, '日'),
  ]
}

/** Hours and minutes. */
export const timeColumns = [numbers(0, 23, '时'), numbers(0, 59, '分')]

/** The day that the wheels show for a wanted one, which they may lack: in place of a 31st the month's last day. */
export const fitToWheels = (values: string[], first: Date, last: Date) =>
  values.reduce<string[]>((chosen, value, wheel) => {
    const column = dayColumns(chosen, first, last)[wheel] ?? []
    const [lowest = value, highest = value] = [column[0]?.value, column.at(-1)?.value]
    return [...chosen, value < lowest ? lowest : value > highest ? highest : value]
  }, [])
