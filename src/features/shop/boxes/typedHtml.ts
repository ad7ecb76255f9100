/** Keeps the line breaks of a typed text, which may hold HTML, too. */
export const typedHtml = (text = '') => text.replace(/\r\n|\r|\n/g, '<br>')
