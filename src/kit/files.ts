/** What was picked or made since the app has started, by its local address. */
const files = new Map<string, File>()

/** Gives a picked file a local address, by which pages show, pass on and send it. */
export function localAddress(file: File) {
  const address = URL.createObjectURL(file)
  files.set(address, file)
  return address
}

/** Whether a local address still leads to its file: after a restart of the app none does. */
export const isAtHand = (address: string) => files.has(address)

export async function fileAt(address: string): Promise<File> {
  const file = files.get(address)
  if (file) return file
  const content = await (await fetch(address)).blob()
  return new File([content], `file.${content.type.split('/')[1] ?? 'bin'}`, { type: content.type })
}
