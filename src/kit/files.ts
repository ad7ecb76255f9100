const addresses = new Set<string>()

/** Gives a picked file a local address, by which pages show, pass on and send it. The file's name stands at its end. */
export function localAddress(file: File) {
  const address = `${URL.createObjectURL(file)}#${encodeURIComponent(file.name)}`
  addresses.add(address)
  return address
}

/** Whether a local address still leads to its file: after a restart of the app none does. */
export const isAtHand = (address: string) => addresses.has(address)

export async function fileAt(address: string): Promise<File> {
  const content = await (await fetch(address)).blob()
  const name = decodeURIComponent(new URL(address).hash.slice(1))
  return new File([content], name || `file.${content.type.split('/')[1] ?? 'bin'}`, { type: content.type })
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
