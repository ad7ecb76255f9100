const numbers = (first: number, last: number, unit: string) =>
  Array.from({ length: last - first + 1 }, (_, index) => {
    const value = String(first + index).padStart(2, '0')
    return { value, text: value + unit }
  })

/** What wheels for a day hold, nothing before `first` or after `last`: years, months and days. */
export function dayColumns([year = '', month = '']: string[], first: string, last: string) {
  const within = (start: string, options: ReturnType<typeof numbers>) =>
    options.filter(({ value }) => {
      const day = start + value
      return first.slice(0, day.length) <= day && day <= last.slice(0, day.length)
    })
  const length = new Date(Number(year), Number(month), 0).getDate()
  return [
    numbers(parseInt(first), parseInt(last), '年'),
    within(`${year}-`, numbers(1, 12, '月')),
    within(`${year}-${month}-`, numbers(1, length, '日')),
  ]
}

/** Hours and minutes. */
export const timeColumns = [numbers(0, 23, '时'), numbers(0, 59, '分')]

/** The day that the wheels show for a wanted one, which they may lack: in place of a 31st the month's last day. */
export const fitToWheels = (values: string[], first: string, last: string) =>
  values.reduce<string[]>((chosen, value, wheel) => {
    const column = dayColumns(chosen, first, last)[wheel] ?? []
    const [lowest = value, highest = value] = [column[0]?.value, column.at(-1)?.value]
    return [...chosen, value < lowest ? lowest : value > highest ? highest : value]
  }, [])
