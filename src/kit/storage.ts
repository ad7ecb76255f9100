/** The phone's key-value store: any JSON value comes back with its type, a missing key as the empty text. */
export function getItem<Value = string>(key: string): Value | '' {
  const text = localStorage.getItem(key)
  return text === null ? '' : (JSON.parse(text) as Value)
}

export function setItem(key: string, value: unknown) {
  localStorage.setItem(key, JSON.stringify(value) ?? '""')
}

export const removeItem = (key: string) => localStorage.removeItem(key)

export const storageKeys = () => Object.keys(localStorage)

export const clearStorage = () => localStorage.clear()
