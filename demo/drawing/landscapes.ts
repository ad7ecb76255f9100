/*
 * Paints landscapes as SVG fragments for a canvas of 1200 by 1200. Each exported function joins
 * strings from back to front, sky first, so whatever comes later covers what stands before it. All
 * chance comes from one `random` stream, so adding, dropping or moving a single draw changes what
 * is drawn after it. Gradients are found by their id, so an id may stand only once in a picture.
 * scene.ts spreads the exports into its table of subjects, where a function's name is the subject
 * it draws.
 */
import { type Random, box, circle, glow, gradient, hill, line, mix, pick, ridge, shape, times } from './brush'

/**
 * The colours of one time of day. `sky` runs from top to bottom, and things at a middle distance
 * get a mixture of `haze` and `near`.
 */
interface Light {
  sky: readonly string[]
  sun: string
  /** The colour into which distant things fade. */
  haze: string
  near: string
}

/**
 * The order matters: `sea` and `fields` take just the first three, and `city` picks the first two
 * by index.
 */
const lights: readonly Light[] = [
  { sky: ['#5b8fc9', '#a9cbe6', '#fbe6cf'], sun: '#fff6e0', haze: '#c9dbe8', near: '#1f4a4d' },
  { sky: ['#3d4a7a', '#b77f9c', '#ffc58f'], sun: '#ffe7b8', haze: '#d79a96', near: '#2a2744' },
  { sky: ['#79b8d8', '#c4e4ec', '#f4f6ea'], sun: '#ffffff', haze: '#cfe3e2', near: '#2c5a46' },
  { sky: ['#f0b27a', '#f8d4a4', '#fdf0d8'], sun: '#fffaf0', haze: '#ecc9a2', near: '#5b3a35' },
]

/**
 * The glow and the disc share one x, so it is drawn once and kept. The fixed id allows one sun in
 * a picture.
 */
const sun = (random: Random, light: Light, y: number) => {
  const x = random(260, 940)
  return glow('sun', x, y, 420, light.sun, 0.85) + circle(x, y, 46, light.sun)
}

/**
 * The ellipses lie around the origin, so the scale changes the cloud's size without moving it from
 * its place.
 */
const cloud = (random: Random) => {
  const [x, y, size] = [random(0, 1100), random(120, 420), random(0.6, 1.3)]
  return `<g transform="translate(${x.toFixed(0)} ${y.toFixed(0)}) scale(${size.toFixed(2)})" fill="#fff" opacity=".5"><ellipse rx="130" ry="20"/><ellipse cx="-30" cy="-16" rx="62" ry="26"/><ellipse cx="36" cy="-22" rx="50" ry="32"/></g>`
}

/** The outline of one tree; a whole wood of them is one shape, which phones draw fast. */
const pine = (x: number, y: number, height: number) =>
  times(4, i => {
    // Four triangles, each 0.34 of the height tall but only 0.2 below the last, so they overlap.
    // For a height of 100 the tips lie 100, 80, 60 and 40 above `y`, and the lowest edge 6 above
    // it.
    const top = y - height + i * height * 0.2
    const half = height * (0.1 + i * 0.045)
    return `M${x.toFixed(0)} ${top.toFixed(0)}l${half.toFixed(0)} ${(height * 0.34).toFixed(0)}h${(-2 * half).toFixed(0)}z`
  })

/**
 * Trees 37 apart reach from 0 to 33 * 37 = 1221, past the right edge. The last part of the path
 * fills everything from a little above `y` down, which hides the uneven feet of the trees.
 */
const pines = (random: Random, y: number, height: number, fill: string) =>
  shape(
    times(34, i => pine(i * 37 + random(-16, 16), y + random(-14, 30), height * random(0.65, 1.15))) +
      `M0 ${(y - height * 0.12).toFixed(0)}h1200V1200H0z`,
    fill,
  )

const ranges = (random: Random, light: Light, count: number, from: number, to: number, height = 210) =>
  times(count, i => {
    // 0 is the farthest range and 1 the nearest. `count` must be at least 2, or this divides 0 by
    // 0.
    const share = i / (count - 1)
    // Nearer ranges lie lower, are flatter (down to 65% of the height) and darker. The power keeps
    // the far ones hazy: the middle one of five has share 0.5, but just about 0.41 of the way to
    // `near`.
    return ridge(
      random,
      from + (to - from) * share,
      height * (1 - share * 0.35),
      mix(light.haze, light.near, share ** 1.3),
    )
  })

export function mountains(random: Random) {
  const light = pick(random, lights)
  return (
    gradient('sky', light.sky) +
    sun(random, light, random(330, 430)) +
    cloud(random) +
    cloud(random) +
    ranges(random, light, 5, 560, 1010)
  )
}

export function snow(random: Random) {
  // Fixed colours instead of a pick, so snow looks wintry with any number.
  const light = { sky: ['#7fa6cc', '#c8dcec', '#f5f8fb'], sun: '#ffffff', haze: '#dfe9f2', near: '#8fabc6' }
  return (
    gradient('sky', light.sky) +
    sun(random, light, 340) +
    ranges(random, light, 3, 560, 720, 280) +
    pines(random, 880, 190, '#4d6b80') +
    hill(random, 930, 40, '#eef4f9') +
    shape(pine(random(150, 400), 1040, 300), '#3a586c') +
    shape(pine(random(700, 1050), 1100, 360), '#34505f') +
    times(70, () => circle(random(0, 1200), random(0, 1200), random(2, 5), '#fff', 'opacity=".8"'))
  )
}

export function lake(random: Random) {
  const light = pick(random, lights)
  // The waterline. Land, clips, water and waves are all measured from it, so they move together.
  const shore = random(600, 660)
  // Drawn into a string once and shown twice, upright and as a reflection. Calling the helpers
  // again for the reflection would draw other mountains.
  const land = `<g id="land">${sun(random, light, 340)}${ranges(random, light, 3, shore - 90, shore, 190)}</g>`
  const water = mix(light.haze, light.near, 0.25)
  // The flip sends y to 2 * shore - y: with the shore at 630, a peak at 500 shows at 760. Its clip
  // sits on the group around it, since on the flipped element itself it would be flipped as well.
  // The upper clip cuts off the ranges, which reach down to 1200, at the shore.
  return (
    gradient('sky', light.sky) +
    `<clipPath id="up"><path d="M0 0H1200V${shore}H0z"/></clipPath><clipPath id="down"><path d="M0 ${shore}H1200V1200H0z"/></clipPath>` +
    `<g clip-path="url(#up)">${land}</g>` +
    gradient(
      'water',
      [mix(light.haze, '#ffffff', 0.25), water, mix(water, light.near, 0.55)],
      shore,
      1200 - shore,
    ) +
    `<g clip-path="url(#down)"><use href="#land" transform="matrix(1 0 0 -1 0 ${2 * shore})" opacity=".4"/></g>` +
    times(34, i => {
      // The square widens the gaps towards the viewer: waves start 12 below the shore and end
      // about 513 below it, at most at 1173 and so still on the canvas.
      const y = shore + 12 + i * i * 0.46
      return line(
        `M${random(-60, 1100).toFixed(0)} ${y.toFixed(0)}h${random(60, 90 + i * 9).toFixed(0)}`,
        '#fff',
        2 + i * 0.1,
        `opacity="${random(0.12, 0.4).toFixed(2)}"`,
      )
    })
  )
}

export function sea(random: Random) {
  // Leaves out the fourth light.
  const light = pick(random, lights.slice(0, 3))
  // The x of the mast; hull and sails are placed from it. The sun's glow reaches below the horizon
  // at 560, but the water is painted later and covers it.
  const boat = random(250, 900)
  return (
    gradient('sky', light.sky, 0, 560) +
    sun(random, light, 400) +
    cloud(random) +
    cloud(random) +
    gradient('water', ['#8cc7d3', '#3f93ab', '#2a7690'], 560, 640) +
    times(30, i =>
      line(
        `M${random(-40, 1150).toFixed(0)} ${(575 + i * 12).toFixed(0)}h${random(40, 80 + i * 6).toFixed(0)}`,
        '#fff',
        2 + i * 0.08,
        'opacity=".3"',
      ),
    ) +
    shape(`M${boat - 46} 592h92l-18 24h-56z`, '#fdf8f0') +
    shape(`M${boat} 480v104h52zM${boat - 8} 500v84h-38z`, '#ffffff') +
    shape('M0 985C220 930 420 1030 680 985S1040 940 1200 990V1200H0z', '#e9f6f6', 'opacity=".85"') +
    shape('M0 1010C220 955 420 1055 680 1010S1040 965 1200 1015V1200H0z', '#ecd6ac') +
    times(26, () => circle(random(0, 1200), random(1070, 1200), random(2, 6), '#c9ac7c', 'opacity=".6"'))
  )
}

export function forest(random: Random) {
  // Only these two colours are needed, as the sky is mixed from the haze and the trees from both.
  const light = pick(random, [
    { haze: '#dfeade', near: '#1d4033' },
    { haze: '#f3e2c4', near: '#3d3a26' },
    { haze: '#d3e4e6', near: '#173b41' },
  ])
  // Five rows of trees, from y 520 to 1060 and from 230 to 470 tall. Their share of the near
  // colour grows from 0.18 to 0.98, so the wood gets darker towards the front.
  return (
    gradient('sky', [mix(light.haze, '#ffffff', 0.2), mix(light.haze, '#ffffff', 0.6)]) +
    glow('sun', random(300, 900), 260, 520, '#fffdf0', 1) +
    times(5, i => pines(random, 520 + i * 135, 230 + i * 60, mix(light.haze, light.near, 0.18 + i * 0.2)))
  )
}

export function fields(random: Random) {
  const light = pick(random, lights.slice(0, 3))
  // A pale and a strong colour of one crop. The four fields go from the first to the second with i
  // / 3. `as const` keeps them as pairs, so that both indexes are known to exist.
  const greens = pick(random, [
    ['#b9cf8a', '#4f8a4a'],
    ['#e6cf7d', '#a9853a'],
    ['#a5cfa0', '#2f7a5c'],
  ] as const)
  // Trunk and crown share this x. The trunk ends at 800 - 90 = 710, and the circles, centred
  // between 610 and 700, cover its top.
  const tree = random(260, 900)
  return (
    gradient('sky', light.sky) +
    sun(random, light, 330) +
    cloud(random) +
    cloud(random) +
    hill(random, 620, 50, mix(light.haze, greens[1], 0.35)) +
    times(4, i => hill(random, 700 + i * 125, 46, mix(greens[0], greens[1], i / 3))) +
    line(`M${tree} 800v-90`, '#6b4f3a', 14) +
    times(7, () =>
      circle(
        tree + random(-56, 56),
        660 + random(-50, 40),
        random(34, 58),
        mix(greens[1], '#1f4a33', random(0.1, 0.5)),
      ),
    )
  )
}

export function night(random: Random) {
  const moon = random(250, 950)
  // The x of the tent's tip. Its glow comes before the three shapes, so the light lies behind the
  // canvas and on the hill.
  const tent = random(380, 820)
  return (
    gradient('sky', ['#0b1230', '#1f2f5c', '#566aa0']) +
    times(150, () =>
      circle(
        random(0, 1200),
        random(0, 760),
        random(0.8, 3.2),
        '#fff',
        `opacity="${random(0.3, 1).toFixed(2)}"`,
      ),
    ) +
    glow('moon', moon, 260, 260, '#dfe8ff', 0.5) +
    circle(moon, 260, 58, '#f6f3e4') +
    ridge(random, 800, 190, '#2b3c69') +
    ridge(random, 920, 130, '#1a2749') +
    hill(random, 1000, 24, '#0e1730') +
    glow('tent', tent, 960, 260, '#ffb35c', 0.55) +
    shape(`M${tent} 850l130 170h-260z`, '#ffb963') +
    shape(`M${tent} 850l130 170h-70z`, '#e08a3c') +
    shape(`M${tent - 10} 930l34 90h-60z`, '#7a3f1d')
  )
}

export function road(random: Random) {
  const light = pick(random, lights)
  // The x where the road meets the horizon. The road, its edges and the middle line all start
  // around it and spread towards the bottom.
  const end = random(480, 720)
  const grass = mix(light.near, '#7ea85a', 0.55)
  return (
    gradient('sky', light.sky) +
    sun(random, light, 360) +
    cloud(random) +
    ranges(random, light, 3, 540, 640, 170) +
    box(0, 655, 1200, 545, grass) +
    shape(`M${end - 14} 655h28L1010 1200H190z`, '#5a5e68') +
    line(`M${end} 668L600 1200`, '#f5e9c8', 9, 'stroke-dasharray="34 40"') +
    line(`M${end - 15} 655L170 1200M${end + 15} 655L1030 1200`, '#f3f1ea', 6) +
    times(12, i => {
      const y = 690 + i * 34
      // The first number chooses the side, the second the place on it. Both ranges move outwards
      // by 26 a step, as the road widens: the left one ends at 330 for the first bush and at 44
      // for the last.
      return circle(
        random(0, 1) > 0.5 ? random(-20, 330 - i * 26) : random(870 + i * 26, 1220),
        y,
        14 + i * 3,
        mix(grass, light.near, random(0.2, 0.7)),
      )
    })
  )
}

export function city(random: Random) {
  const light = pick(random, [
    lights[1],
    lights[0],
    { sky: ['#101b3c', '#32436f', '#8f86a8'], sun: '#ffdca8', haze: '#6f749c', near: '#10172f' },
  ] as const) as Light
  // One row of houses. `share` says how near it is and sets its colour, how many windows are lit
  // and how bright they are.
  const block = (y: number, share: number) => {
    let walls = ''
    // Windows are gathered into one path for each colour, so a row needs four shapes in all,
    // however many windows it has.
    const windows = ['#ffe3a3', '#ffd07a', '#fff3d0'].map(colour => ({ colour, path: '' }))
    // Starts left of the edge, so that no gap shows there. The step is at the end of the body,
    // because it depends on the width drawn for this house.
    for (let x = random(-60, 0); x < 1200;) {
      const [width, top] = [random(70, 150), y - random(40, 330)]
      walls += `M${x.toFixed(1)} ${top.toFixed(1)}h${width.toFixed(1)}V1200h${(-width).toFixed(1)}z`
      // Columns stop 18 before the right wall, so a window of 11 keeps at least 7 from it. The
      // chance of light is 0.16 + share * 0.28, about 24% in the farthest row and 43% in the
      // nearest.
      for (let row = top + 26; row < 1200; row += 34)
        for (let column = x + 14; column < x + width - 18; column += 24)
          if (random() < 0.16 + share * 0.28)
            pick(random, windows).path += `M${column.toFixed(1)} ${row.toFixed(1)}h11v16h-11z`
      x += width + random(2, 16)
    }
    const lit = `opacity="${(0.35 + share * 0.6).toFixed(2)}"`
    return (
      shape(walls, mix(light.haze, light.near, share)) +
      windows.map(({ colour, path }) => shape(path, colour, lit)).join('')
    )
  }
  return (
    gradient('sky', light.sky) +
    sun(random, light, 420) +
    block(700, 0.3) +
    block(860, 0.65) +
    block(1060, 0.95)
  )
}

export function sky(random: Random) {
  const light = pick(random, [
    ...lights,
    { sky: ['#2f3f74', '#a2618d', '#ff9f6b'], sun: '#ffe2ad', haze: '#f3a58e', near: '#54406b' },
  ])
  // Circles 84 apart reach from about 0 to 1260 and form the bumpy top; the box fills everything
  // below. It runs past the canvas, where nothing is seen.
  const bank = (y: number, size: number, colour: string) =>
    times(16, i => circle(i * 84 + random(-50, 50), y + random(-40, 40), size * random(0.5, 1), colour)) +
    box(0, y + size * 0.3, 1200, 1200, colour)
  // The opacity is set on the groups, not on the circles, or each overlap would show as a denser
  // spot.
  return (
    gradient('sky', light.sky) +
    sun(random, light, random(420, 560)) +
    cloud(random) +
    cloud(random) +
    `<g opacity=".75">${bank(850, 110, mix(light.haze, '#ffffff', 0.45))}</g>` +
    `<g opacity=".85">${bank(980, 130, mix(light.haze, '#ffffff', 0.2))}</g>` +
    bank(1120, 120, light.haze) +
    times(3, i =>
      line(
        `M${(200 + i * 60 + random(-20, 20)).toFixed(0)} ${(240 + i * 30).toFixed(0)}q16 -18 28 0q14 -18 28 0`,
        light.near,
        5,
      ),
    )
  )
}

export function street(random: Random) {
  const walls = ['#e8c9a0', '#c9705a', '#7fa3a0', '#e9dcc3', '#8d7a9c', '#d9a05f']
  // Shops are 296 wide and stand 302 apart, so four fill the width. Windows lie in two rows of
  // three: number 4 is in column 1 and row 1, at x + 122 and y 550. The walls reach below 1000,
  // where the pavement, painted later, covers them.
  const shop = (x: number) => {
    const wall = pick(random, walls)
    const awning = pick(random, ['#b5443a', '#2f6a5c', '#31517a', '#c98a2e'])
    return (
      box(x, random(150, 320), 296, 900, wall) +
      times(
        6,
        i =>
          box(
            x + 40 + (i % 3) * 82,
            400 + Math.floor(i / 3) * 150,
            54,
            96,
            random() > 0.5 ? '#ffe6ae' : '#5a6f80',
            4,
          ) + box(x + 36 + (i % 3) * 82, 496 + Math.floor(i / 3) * 150, 62, 9, '#ffffff', 2, 'opacity=".6"'),
      ) +
      box(x + 24, 790, 248, 210, '#3a2f2c', 6) +
      box(x + 36, 802, 150, 160, '#ffd993', 4) +
      box(x + 198, 802, 62, 198, mix(awning, '#000000', 0.25), 4) +
      times(6, i => shape(`M${x + 14 + i * 45} 730h45l4 78q-27 26 -53 0z`, i % 2 ? '#fff6e6' : awning))
    )
  }
  const light = pick(random, lights)
  // The x of the post. Its arm bends 60 to the right, and the light hangs at its end, at `lamp` +
  // 66.
  const lamp = random(240, 960)
  return (
    gradient('sky', light.sky) +
    times(4, i => shop(i * 302)) +
    gradient('pavement', ['#b9afa6', '#8f8a88'], 1000, 200) +
    line('M0 1062h1200M0 1128h1200', '#7a7470', 4) +
    line(`M${lamp} 1080V520q0 -50 60 -50`, '#2e3138', 13) +
    glow('lamp', lamp + 66, 492, 190, '#ffe2a0', 0.9) +
    circle(lamp + 66, 486, 24, '#fff3cf')
  )
}
