import type { Subject } from '../pictures'
import { type Random, randomFrom, times } from './brush'
import * as landscapes from './landscapes'
import * as things from './things'
import * as wares from './wares'

const scenes: Record<Subject, (random: Random) => string> = { ...landscapes, ...things, ...wares }

/** A picture, drawn on a square canvas. The wanted size is cut from its middle. */
export function scene(subject: Subject, number: number, width: number, height: number, over = ''): string {
  const content =
    height > 3 * width
      ? strip(subject, number, width, height)
      : `<svg viewBox="0 0 1200 1200" preserveAspectRatio="xMidYMid slice">${scenes[subject](randomFrom(`${subject} ${number}`))}</svg>`
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${content}${over}</svg>`
}

/** A very long picture, made of several, one below the other. */
function strip(subject: Subject, number: number, width: number, height: number) {
  const count = Math.round((height / width) * 1.4)
  const each = Math.ceil(height / count)
  return times(count, index => {
    const picture = encodeURIComponent(scene(subject, number + index, width, each))
    return `<image y="${index * each}" width="${width}" height="${each}" href="data:image/svg+xml,${picture}"/>`
  })
}

/** A moving picture, which slowly comes closer and goes away again. */
export const movingScene = (subject: Subject, number: number, width: number, height: number) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><g>${scene(subject, number, width, height)}` +
  '<animateTransform attributeName="transform" type="scale" values="1;1.15;1" dur="3s" repeatCount="indefinite"/></g></svg>'
