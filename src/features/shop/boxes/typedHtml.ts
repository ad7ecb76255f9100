/** What somebody has typed keeps its lines, also between the HTML that they have put in. */
export const typedHtml = (text = '') => text.replace(/\r\n|\r|\n/g, '<br>')
