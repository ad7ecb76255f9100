/** The names of picked files, by their local addresses. */
const names = new Map<string, string>()

/**
 * Gives a picked file a local address, by which pages show, pass on and send it. The name isn't a part of it: iPhones play
 * no film or recording whose local address has a "#".
 */
export function localAddress(file: File) {
  const address = URL.createObjectURL(file)
  names.set(address, file.name)
  return address
}

/** Whether a local address still leads to its file: after a restart of the app none does. */
export const isAtHand = (address: string) => names.has(address)

export async function fileAt(address: string): Promise<File> {
  const content = await (await fetch(address)).blob()
  const name = names.get(address) || `file.${content.type.split('/')[1] ?? 'bin'}`
  return new File([content], name, { type: content.type })
}

/** A picked file's content as a text, its type included. */
export async function fileToBase64(address: string): Promise<string> {
  const reader = new FileReader()
  reader.readAsDataURL(await fileAt(address))
  return new Promise((resolve, reject) => {
    reader.onload = () => resolve(String(reader.result))
    reader.onerror = () => reject(reader.error)
  })
}
