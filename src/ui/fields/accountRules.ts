/** Numbers are pasted and filled in with their country's code, with blanks and dashes. */
export const readPhone = (text: string) =>
  text
    .replace(/\D/g, '')
    .replace(/^86(?=1\d{10})/, '')
    .slice(0, 11)

export const readCode = (text: string) => text.replace(/\D/g, '').slice(0, 6)

export const isPhone = (text: string) => /^1[13-9]\d{9}$/.test(text)

/** Numbers that are tied to an account anew: none of them begins with 11. */
export const isBindablePhone = (text: string) => /^1[3-9]\d{9}$/.test(text)

export const isEmail = (text: string) =>
  /^[a-z\d]+([-_.][a-z\d]+)*@[a-z\d]+([-_.][a-z\d]+)*$/i.test(text) && /\.[a-z]{2,}$/.test(text)
