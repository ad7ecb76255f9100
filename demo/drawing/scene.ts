import type { Subject } from '../pictures'
import { type Random, randomFrom } from './brush'
import * as landscapes from './landscapes'
import * as things from './things'

const scenes: Record<Subject, (random: Random) => string> = { ...landscapes, ...things }

/** Always the same square canvas; the wanted size is a cut of its middle. */
export const scene = (subject: Subject, number: number, width: number, height: number, over = '') =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">` +
  `<svg viewBox="0 0 1200 1200" preserveAspectRatio="xMidYMid slice">${scenes[subject](randomFrom(`${subject} ${number}`))}</svg>${over}</svg>`
