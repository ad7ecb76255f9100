/** A topic as it is written. Its signs stay with the words beside them when the line breaks. */
export const topicName = (title = '') => title && `#\u2060${title}\u2060#`
