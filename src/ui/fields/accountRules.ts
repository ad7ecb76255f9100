/** Reads a phone number, which may be pasted or filled in with the country's code, blanks and dashes. */
export const readPhone = (text: string) =>
  text
    .replace(/\D/g, '')
    .replace(/^86(?=1\d{10})/, '')
    .slice(0, 11)

export const readCode = (text: string) => text.replace(/\D/g, '').slice(0, 6)

export const isPhone = (text: string) => /^1[13-9]\d{9}$/.test(text)

/** Whether a number can be newly bound to an account. Unlike for a login, it can't begin with 11. */
export const isBindablePhone = (text: string) => /^1[3-9]\d{9}$/.test(text)

export const isEmail = (text: string) =>
  /^[a-z\d]+([-_.][a-z\d]+)*@[a-z\d]+([-_.][a-z\d]+)*$/i.test(text) && /\.[a-z]{2,}$/.test(text)
