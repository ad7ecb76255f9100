/** Where pages show, pass on and send a picked file from; its name travels with the address. */
export const localAddress = (file: File) => `${URL.createObjectURL(file)}#${encodeURIComponent(file.name)}`

export async function fileAt(address: string): Promise<File> {
  const content = await (await fetch(address)).blob()
  const name = decodeURIComponent(new URL(address).hash.slice(1))
  return new File([content], name || `file.${content.type.split('/')[1] ?? 'bin'}`, { type: content.type })
}
