/*
 * Builds still lifes, animals and scenes as strings of SVG markup on a square of 1200 units. Each
 * exported function picks its colours, then joins shapes from back to front; later markup covers
 * earlier markup, so the order of the terms is the order of depth. The meals and the coffee start
 * with table, while the animals and the desk start with room, because these backdrops fill the
 * square and would hide whatever came before them. Nothing is kept here between calls. The one
 * input is random, and the order in which it is called decides which draw goes to which part, so
 * an extra draw early on shifts the ones after it.
 */
import { type Random, box, circle, glow, gradient, line, mix, pick, shape, times } from './brush'

const cloths = ['#e7ddcf', '#cfd9d6', '#d9c3a5', '#dfd3da', '#b9c7cf'] as const

/** A table seen from above, with light from one side. */
const table = (random: Random) => {
  // One cloth colour feeds both ends of the gradient, a lighter and a browner one, so the light
  // seems to fall across a single fabric.
  const cloth = pick(random, cloths)
  return (
    gradient('table', [mix(cloth, '#ffffff', 0.3), mix(cloth, '#6b5a4a', 0.12)]) +
    times(9, i => line(`M0 ${i * 150 + 40}h1200`, '#000000', 2, 'opacity=".05"'))
  )
}

/**
 * Four discs make a plate: a shadow shifted by 10 and 22, the glaze, a slightly darker disc, and
 * the glaze again. The last two differ by 0.03 of the radius, so what stays visible of the darker
 * one is a thin ring. With r at 430 they measure about 370 and 357, and food should stay within
 * the smaller one to leave the ring in view.
 */
const plate = (x: number, y: number, r: number, glaze: string) =>
  circle(x + 10, y + 22, r + 4, '#3a2d22', 'opacity=".18"') +
  circle(x, y, r, glaze) +
  circle(x, y, r * 0.86, mix(glaze, '#000000', 0.05)) +
  circle(x, y, r * 0.83, glaze)

/** A point inside a circle around the middle. */
const inside = (random: Random, r: number) => {
  // The square root spreads points evenly over the area. A plain share of the radius would crowd
  // them in the middle, because a circle of half the radius holds a quarter of the area. With r at
  // 250, a draw of 0.25 gives a distance of 125.
  const [angle, away] = [random(0, Math.PI * 2), Math.sqrt(random()) * r]
  return [600 + Math.cos(angle) * away, 600 + Math.sin(angle) * away] as const
}

/**
 * The broth radius of 350 leaves the ring of the plate showing. Noodles come next, then eggs,
 * leaves and onion rings, which float on top, and the chopsticks lie across everything.
 */
export function noodles(random: Random) {
  const broth = pick(random, ['#d98e4a', '#e0b066', '#c8623a'])
  // The position is the centre of the white; yolk and highlight move with it. The two calls below
  // draw x from 440 to 500 and from 690 to 750, so the centres stay at least 190 apart and whites
  // of radius 62 can't touch.
  const egg = (x: number, y: number) =>
    circle(x, y, 62, '#fffaf0') + circle(x + 4, y + 2, 34, '#f4a63c') + circle(x - 6, y - 8, 10, '#ffd48a')
  return (
    table(random) +
    plate(600, 600, 430, pick(random, ['#2f4858', '#f5f1e8', '#7d4a3a'])) +
    circle(600, 600, 350, broth) +
    times(110, () => {
      // This is where a noodle starts; the numbers after q are relative to it. The end lies at
      // most 110 across and 60 down from the start, about 125 in all, so a noodle may pass the
      // edge of the broth but stays on the plate of 430.
      const [x, y] = inside(random, 250)
      return line(
        `M${x.toFixed(0)} ${y.toFixed(0)}q${random(-90, 90).toFixed(0)} ${random(-70, 70).toFixed(0)} ${random(-110, 110).toFixed(0)} ${random(-60, 60).toFixed(0)}`,
        pick(random, ['#f7e3b0', '#f2d694', '#fbecc6']),
        15,
      )
    }) +
    egg(random(440, 500), random(460, 520)) +
    egg(random(690, 750), random(500, 560)) +
    times(5, i =>
      shape(
        `M${470 + i * 56} 720q34 -34 68 0q-8 62 -34 74q-26 -12 -34 -74z`,
        mix('#4d8a3c', '#8fbf5a', random()),
      ),
    ) +
    times(46, () => {
      // A ring has no fill, so its colour and width travel in the last argument as plain
      // attributes. Centres within 300, a radius up to 12 and half the stroke add up to less than
      // 315, which keeps the rings inside the broth.
      const [x, y] = inside(random, 300)
      return circle(
        x,
        y,
        random(6, 12),
        'none',
        `stroke="${pick(random, ['#5fa044', '#86c060'])}" stroke-width="5"`,
      )
    }) +
    line('M1020 180L760 1130M1070 210L830 1140', '#8a5a36', 17)
  )
}

export function dish(random: Random) {
  // One palette serves the whole dish, so the pieces look like one recipe. Its first colour also
  // tints the sauce beneath them, so the order within a list matters.
  const foods = pick(random, [
    ['#d9482f', '#f08c3a', '#5f9a3c'],
    ['#6ba544', '#a8cf6a', '#f3e6b4'],
    ['#8a4a2c', '#c9783e', '#e8c06a'],
  ] as const)
  // Scatters count pieces within r of the middle, with sizes from low to high. The first call lays
  // 60 large ones out to 265, the second puts 30 smaller ones on top within 190, which makes the
  // food look heaped in the centre.
  const pieces = (count: number, r: number, low: number, high: number) =>
    times(count, () => {
      const [x, y] = inside(random, r)
      // A single size sets width, height and corners, so the proportions hold: 100 gives a piece
      // of 100 by 66 with corners of 28.
      const size = random(low, high)
      // Subtracting half the width and a third of the size puts the middle of the piece on x and
      // y. The rotation uses that same point, so a piece turns in place and doesn't swing away.
      // Half a turn is enough, as a rectangle looks the same after 180 degrees.
      return `<rect x="${(x - size / 2).toFixed(0)}" y="${(y - size / 3).toFixed(0)}" width="${size.toFixed(0)}" height="${(size * 0.66).toFixed(0)}" rx="${(size * 0.28).toFixed(0)}" fill="${mix(pick(random, foods), '#3a2010', random(0, 0.18))}" transform="rotate(${random(0, 180).toFixed(0)} ${x.toFixed(0)} ${y.toFixed(0)})"/>`
    })
  return (
    table(random) +
    plate(600, 600, 440, pick(random, ['#fbf8f2', '#e8eef0', '#f4e9dc'])) +
    circle(600, 610, 300, mix(foods[0], '#3a2010', 0.35), 'opacity=".35"') +
    pieces(60, 265, 70, 120) +
    pieces(30, 190, 50, 90) +
    times(40, () => {
      const [x, y] = inside(random, 260)
      return circle(x, y, random(3, 6), '#fff8e4')
    })
  )
}

export function bread(random: Random) {
  // A loaf is drawn around the origin. SVG applies the transform from right to left, so it is
  // scaled, then turned, then moved to x and y; another order would shift the loaf off its place.
  const loaf = (x: number, y: number, turn: number, size: number) => {
    // Picked inside loaf, so the two loaves may differ in crust.
    const crust = pick(random, ['#c98a45', '#b8743a', '#d49a55'])
    return `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${size})"><ellipse cx="6" cy="18" rx="300" ry="142" fill="#3a2412" opacity=".2"/><ellipse rx="300" ry="140" fill="${crust}"/><ellipse cy="-16" rx="272" ry="112" fill="${mix(crust, '#ffe2b0', 0.3)}"/>${times(4, i => line(`M${-190 + i * 110} 62q34 -70 60 -128`, '#f8e5c2', 22))}</g>`
  }
  // The board spans 130 to 1070 across and 250 to 970 down. Its grain starts and ends at the same
  // height and bends by at most 20 at the control point. The crumbs fall between 880 and 960,
  // along the front edge, and come last so that they also lie over the lower loaf.
  return (
    table(random) +
    box(130, 250, 940, 720, '#a9774a', 46) +
    times(8, i =>
      line(`M160 ${310 + i * 84}q460 ${random(-20, 20).toFixed(0)} 880 0`, '#7d5230', 3, 'opacity=".35"'),
    ) +
    loaf(560, 480, random(-16, -4), 1) +
    loaf(690, 760, random(6, 20), 0.86) +
    times(60, () => circle(random(140, 1060), random(880, 960), random(2, 7), '#e6c48e'))
  )
}

export function coffee(random: Random) {
  const cup = pick(random, ['#fdfbf6', '#c4d6cf', '#3f5563'])
  // Saucer, cup and coffee share the centre 580, 610. The handle is drawn before the cup, which
  // hides its inner end. Radii of 258, 226 and 212 leave a rim of 32 and a dark edge of 14 around
  // the coffee. The extra beside the cup hangs on a draw: above 0.5 a biscuit that takes twelve
  // more draws, otherwise a spoon that takes none. As it comes last, this difference doesn't
  // disturb the rest of the drawing.
  return (
    table(random) +
    plate(580, 610, 360, mix(cup, '#ffffff', 0.3)) +
    box(800, 550, 200, 84, cup, 42, 'transform="rotate(-18 800 590)"') +
    circle(580, 610, 258, cup) +
    circle(580, 610, 226, '#7a4a2a') +
    circle(580, 610, 212, '#a86e42') +
    shape(
      'M580 752C420 640 430 500 520 500c36 0 54 26 60 50c6 -24 24 -50 60 -50c90 0 100 140 -60 252z',
      '#f7e7d2',
    ) +
    line('M580 720V540M540 600q40 30 80 0M520 560q60 44 120 0', '#a86e42', 9) +
    (random() > 0.5
      ? `<g transform="rotate(24 950 980)">${box(880, 870, 170, 230, '#d9a566', 24)}${times(6, () => circle(random(900, 1030), random(890, 1080), 12, '#5a3420'))}</g>`
      : line('M980 330L1090 800', '#c9ccd0', 16) +
        `<ellipse cx="970" cy="290" rx="36" ry="62" fill="#d9dcdf"/>`)
  )
}

/**
 * The floor begins at 900 and takes its colour from the wall, so the two match whichever wall is
 * picked.
 */
const room = (random: Random) => {
  const wall = pick(random, ['#e9d9c4', '#cfdcd8', '#e3cfd0', '#d3d9e6'])
  return (
    gradient('wall', [mix(wall, '#ffffff', 0.35), wall]) +
    shape('M120 0H520L760 900H360z', '#ffffff', 'opacity=".28"') +
    box(0, 900, 1200, 300, mix(wall, '#8a6a4a', 0.45))
  )
}

/**
 * Eyes and cheeks lie mirrored around x 600, so a head has to be centred there. The pupils sit 2
 * units inwards, which makes the look meet the viewer. The highlights aren't mirrored: both lie 8
 * to the right of their pupil, 512 to 520 and 688 to 696, as if lit by one lamp.
 */
const face = (eyes: string, cheek: string) =>
  circle(510, 545, 34, '#ffffff') +
  circle(690, 545, 34, '#ffffff') +
  circle(512, 547, 25, eyes) +
  circle(688, 547, 25, eyes) +
  circle(520, 538, 8, '#fff') +
  circle(696, 538, 8, '#fff') +
  circle(450, 620, 34, cheek, 'opacity=".4"') +
  circle(750, 620, 34, cheek, 'opacity=".4"')

export function cat(random: Random) {
  const fur = pick(random, ['#e39a4b', '#8b8f98', '#f1e4d2', '#4a4650'])
  const dark = mix(fur, '#2a1a12', 0.35)
  // Tail and ears come before the body and the head, which cover their roots. The muzzle comes
  // before the face, nose and mouth, and the whiskers end up in front. Moving the head ellipse
  // would mean moving stripes, ears and face too, since they use fixed coordinates.
  return (
    room(random) +
    `<ellipse cx="600" cy="1080" rx="430" ry="80" fill="#3a2a20" opacity=".2"/>` +
    line('M850 1010C1050 1010 1080 840 990 760', fur, 62) +
    shape('M330 1090C310 820 430 700 600 700s290 120 270 390z', fur) +
    shape('M470 1090C460 900 520 810 600 810s140 90 130 280z', mix(fur, '#ffffff', 0.55)) +
    shape('M372 470L368 232L540 352zM828 470L832 232L660 352z', fur) +
    shape('M400 400L398 290L486 352zM800 400L802 290L714 352z', '#efb3a6') +
    `<ellipse cx="600" cy="540" rx="262" ry="226" fill="${fur}"/>` +
    line(
      'M600 330v70M540 338l10 62M660 338l-10 62M346 520l70 14M854 520l-70 14M350 580l64 -4M850 580l-64 -4',
      dark,
      15,
    ) +
    `<ellipse cx="600" cy="640" rx="104" ry="74" fill="${mix(fur, '#ffffff', 0.7)}"/>` +
    face(pick(random, ['#3d5a34', '#2f5f7a', '#3a2a1c']), '#f3a08c') +
    shape('M578 600h44l-22 24z', '#d9796c') +
    line('M600 626v18M600 644q-24 26 -46 6M600 644q24 26 46 6', '#5a3a30', 7) +
    line('M470 640l-130 -16M472 664l-124 20M730 640l130 -16M728 664l124 20', '#ffffff', 4, 'opacity=".8"')
  )
}

export function dog(random: Random) {
  const fur = pick(random, ['#d8a566', '#f3e9da', '#8a5f42', '#5a5a62'])
  const ear = mix(fur, '#2a1a12', 0.3)
  // Here the ears follow the head, so that they hang over its sides. The collar is last and
  // crosses the neck in front of the chest patch.
  return (
    room(random) +
    `<ellipse cx="600" cy="1080" rx="430" ry="80" fill="#3a2a20" opacity=".2"/>` +
    shape('M330 1090C320 820 440 690 600 690s280 130 270 400z', fur) +
    shape('M480 1090C470 900 530 800 600 800s130 100 120 290z', mix(fur, '#ffffff', 0.6)) +
    `<ellipse cx="600" cy="530" rx="246" ry="238" fill="${fur}"/>` +
    shape(
      'M400 350C280 330 250 520 292 690c60 30 110 -30 116 -130zM800 350c120 -20 150 170 108 340c-60 30 -110 -30 -116 -130z',
      ear,
    ) +
    `<ellipse cx="600" cy="640" rx="136" ry="104" fill="${mix(fur, '#ffffff', 0.7)}"/>` +
    face('#3a2418', '#f3a08c') +
    `<ellipse cx="600" cy="596" rx="40" ry="28" fill="#33241e"/>` +
    line('M600 624v28M600 652q-36 34 -70 6M600 652q36 34 70 6', '#4a322a', 8) +
    shape('M574 674q26 -8 52 0q6 62 -26 64q-32 -2 -26 -64z', '#ee8a86') +
    line('M420 812Q600 900 780 812', pick(random, ['#d9574a', '#3f7fa6', '#4f9a6a']), 36)
  )
}

export function books(random: Random) {
  const covers = [
    '#b5533c',
    '#2f5d62',
    '#d9a441',
    '#6b4e71',
    '#4a6fa5',
    '#e5d3b3',
    '#7a9e7e',
    '#31363f',
    '#c97b63',
  ] as const
  // Fills one shelf, where y is the top of the board. Books stand on it because their height is
  // subtracted from y. Heights of up to 318 fit the spacing: below the board at 370, whose shadow
  // ends at 416, the tallest book on the shelf at 764 starts at 446.
  const shelf = (y: number) => {
    let row = ''
    // The header has no step, because the width of each book decides where the next begins. Each
    // turn adds at least 37, so the loop ends after at most 32 books. The test looks at where a
    // book starts, so the last one may reach beyond 1200.
    for (let x = 24; x < 1180;) {
      const [width, height] = [random(34, 78), random(220, 318)]
      const cover = pick(random, covers)
      row +=
        box(x, y - height, width, height, cover, 5) +
        box(x + 8, y - height + 34, width - 16, 7, '#fff3d9', 2, 'opacity=".7"') +
        box(x + 8, y - 56, width - 16, 22, '#fff3d9', 2, 'opacity=".45"')
      // A draw above 0.92 leaves an open gap of 60 to 130; otherwise books stand 3 apart.
      x += width + (random() > 0.92 ? random(60, 130) : 3)
    }
    return row + box(0, y, 1200, 34, '#8a5f3e') + box(0, y + 34, 1200, 12, '#000000', 0, 'opacity=".18"')
  }
  // The glow is last because its light has to fall on the books as well as on the wall.
  return (
    gradient('wall', ['#5c4030', '#3f2a1f']) +
    shelf(370) +
    shelf(764) +
    shelf(1156) +
    glow('lamp', 260, 120, 800, '#ffdca0', 0.35)
  )
}

export function desk(random: Random) {
  // The accent returns in the screen, in some of its bars and in the box at the right, which ties
  // the scene together.
  const accent = pick(random, ['#4a7fb0', '#5c9a7c', '#c9745a', '#7a6cae'])
  // The desk top starts at 860, above the floor line of 900, and so hides the floor of the room.
  // Bars on the screen are indented by 0, 26 or 52, and the longest ends at 802, before the screen
  // does at 888. In each leaf of the plant the second curve undoes the first: for the first leaf
  // -110 and -200 are followed by 110 and 200, which leads back to the stem.
  return (
    room(random) +
    box(0, 860, 1200, 340, '#b98a5e') +
    box(0, 860, 1200, 18, '#d0a273') +
    box(290, 330, 620, 400, '#2a2f3a', 26) +
    box(312, 352, 576, 340, mix(accent, '#101826', 0.55), 10) +
    times(9, i =>
      box(
        350 + (i % 3) * 26,
        386 + i * 31,
        random(120, 400),
        12,
        pick(random, ['#ffffff', accent, '#ffd28a']),
        6,
        'opacity=".75"',
      ),
    ) +
    shape('M540 730h120l24 116h-168z', '#444a57') +
    box(470, 842, 260, 22, '#2f343f', 10) +
    box(350, 930, 500, 110, '#eceef0', 18) +
    times(3, row => times(12, i => box(368 + i * 39, 944 + row * 30, 32, 23, '#ffffff', 5))) +
    `<ellipse cx="930" cy="985" rx="42" ry="58" fill="#f5f5f4"/>` +
    box(90, 720, 120, 144, '#d97f5c', 14) +
    times(7, i =>
      shape(
        `M150 730q${-150 + i * 50} -130 ${-110 + i * 37} -${200 + (i % 3) * 40}q${60 - i * 12} 90 ${110 - i * 37} ${200 + (i % 3) * 40}z`,
        mix('#3f7a52', '#8fbf7a', i / 7),
      ),
    ) +
    box(1000, 760, 96, 104, accent, 16)
  )
}

/**
 * Each petal is an upright ellipse above the centre, turned around it in steps of a seventh of a
 * circle. With a size of 100 it reaches from 14 to 110 away, so the heart of 26 covers the inner
 * ends. Odd petals are lighter; as seven is odd, the last and the first share a shade side by
 * side.
 */
const blossom = (x: number, y: number, size: number, petal: string, heart: string) =>
  times(
    7,
    i =>
      `<ellipse cx="${x.toFixed(0)}" cy="${(y - size * 0.62).toFixed(0)}" rx="${(size * 0.3).toFixed(0)}" ry="${(size * 0.48).toFixed(0)}" fill="${mix(petal, '#ffffff', (i % 2) * 0.18)}" transform="rotate(${((i * 360) / 7).toFixed(0)} ${x.toFixed(0)} ${y.toFixed(0)})"/>`,
  ) + circle(x, y, size * 0.26, heart)

export function flowers(random: Random) {
  // The first colour of a list is the background and the rest are petals, so the order in these
  // lists counts.
  const [back, ...petals] = pick(random, [
    ['#dfeee4', '#f2a7b5', '#f7d0d8', '#e9738d'],
    ['#fbeed8', '#f4b740', '#f7d98a', '#ef8e4b'],
    ['#dde6f3', '#8f9be0', '#c2c8f2', '#6f7fd0'],
  ] as const)
  // Four columns and a started fifth row, each spot moved at random so that the grid doesn't show.
  // Number 6 lands in column 2 of row 1, around 760, 440. The spots are fixed here because stems
  // and blossoms are drawn in separate passes, with leaves in between; fresh draws would part the
  // flowers from their stems.
  const spots = Array.from(
    { length: 17 },
    (_, i) =>
      [
        100 + (i % 4) * 330 + random(-90, 90),
        240 + Math.floor(i / 4) * 200 + random(-70, 70),
        random(90, 170),
      ] as const,
  )
  return (
    gradient('air', [mix(back, '#ffffff', 0.5), mix(back, '#3f7a52', 0.35)]) +
    times(9, () => circle(random(0, 1200), random(0, 900), random(50, 150), '#ffffff', 'opacity=".2"')) +
    spots
      .map(([x, y]) =>
        line(
          `M${x.toFixed(0)} ${y.toFixed(0)}Q${(x + random(-80, 80)).toFixed(0)} 900 ${(x + random(-60, 60)).toFixed(0)} 1200`,
          '#4f8a58',
          13,
        ),
      )
      .join('') +
    times(22, () => {
      // Leaves start in the lower part, from 650 down. They rise by 190 and come back by 190, so
      // both feet are level, and z closes the base: 100 to the right and then 60 back leaves a
      // foot 40 wide.
      const [x, y] = [random(0, 1200), random(650, 1200)]
      return shape(
        `M${x.toFixed(0)} ${y.toFixed(0)}q${random(50, 120).toFixed(0)} -110 ${random(-20, 150).toFixed(0)} -190q-130 60 ${random(-150, -60).toFixed(0)} 190z`,
        mix('#3f7a4c', '#8fc07c', random()),
      )
    }) +
    spots.map(([x, y, size]) => blossom(x, y, size, pick(random, petals), '#f6cf5a')).join('')
  )
}

export function balcony(random: Random) {
  // Draws a plant in its pot around x, with nearly all measures taken from size. The leaves start
  // at 880, behind the rim drawn last from 850 to 894, which hides their feet. The pot narrows
  // evenly: for a size of 100 it is 110 wide on top, loses 16 on each side and ends at 78.
  const pot = (x: number, size: number) => {
    const clay = pick(random, ['#c9744f', '#e8e2d6', '#5f7f86', '#d9a05f'])
    const leaf = pick(random, ['#3f7a4c', '#5c9a5a', '#2f6a55'])
    return (
      times(11, i => {
        // Runs from -size to size over the eleven leaves, with the sixth upright. The tip goes
        // half as far again, and the way back cancels it except for 12 units, the width of the
        // foot.
        const lean = (i - 5) * size * 0.2
        const tall = size * random(0.9, 1.7)
        return shape(
          `M${x} 880q${(lean - size * 0.16).toFixed(0)} ${(-tall * 0.7).toFixed(0)} ${(lean * 1.5).toFixed(0)} ${(-tall).toFixed(0)}q${(size * 0.2).toFixed(0)} ${(tall * 0.5).toFixed(0)} ${(-lean * 1.5 + 12).toFixed(0)} ${tall.toFixed(0)}z`,
          mix(leaf, '#c5e0a0', random(0, 0.45)),
        )
      }) +
      (random() > 0.5
        ? times(6, () =>
            blossom(
              x + random(-size, size) * 0.8,
              880 - random(0.5, 1.3) * size,
              size * 0.2,
              pick(random, ['#f2a7b5', '#fff3e0', '#f4b740']),
              '#e07a3c',
            ),
          )
        : '') +
      shape(`M${x - size * 0.55} 870h${size * 1.1}l${-size * 0.16} ${size}h${-size * 0.78}z`, clay) +
      box(x - size * 0.6, 850, size * 1.2, 44, mix(clay, '#ffffff', 0.18), 8)
    )
  }
  // From far to near: sky, sun, houses, railing, floor, plants. The bars reach down to 1110, and
  // the floor from 1050 covers their ends.
  return (
    gradient('sky', ['#a9cfe6', '#e4f0f2', '#fdf4e3']) +
    glow('sun', random(200, 1000), 260, 460, '#fffbe8', 1) +
    times(8, i => box(i * 170 - 40, random(520, 680), 150, 700, '#c3d3da', 4, 'opacity=".7"')) +
    times(16, i => box(i * 80 + 10, 690, 12, 420, '#f7f5f0')) +
    box(0, 670, 1200, 26, '#ffffff', 8) +
    box(0, 1050, 1200, 150, '#c7a887') +
    pot(200, random(150, 190)) +
    pot(590, random(170, 230)) +
    pot(980, random(140, 190))
  )
}

export function wood(random: Random) {
  const timber = pick(random, ['#c79a68', '#b07e50', '#d8b183'])
  return (
    box(0, 0, 1200, 1200, mix(timber, '#5a3820', 0.6)) +
    times(7, i => {
      // Planks of 168 every 172 leave gaps of 4, in which the dark base shows. The seventh starts
      // at 1032 and ends exactly at 1200.
      const y = i * 172
      const plank = mix(timber, '#5a3820', random(0, 0.22))
      return (
        box(0, y, 1200, 168, plank) +
        times(7, () =>
          line(
            `M0 ${(y + random(12, 156)).toFixed(0)}q${random(200, 500).toFixed(0)} ${random(-22, 22).toFixed(0)} 1200 ${random(-8, 8).toFixed(0)}`,
            '#5a3820',
            3,
            'opacity=".22"',
          ),
        )
      )
    }) +
    `<g transform="rotate(${random(-32, -18).toFixed(0)} 600 600)">${box(250, 560, 330, 84, '#8a3f2a', 34)}${box(560, 572, 60, 60, '#c9a24a', 8)}${shape('M620 580h300l44 22l-44 22h-300z', '#cfd4d8')}${shape('M620 602h344l-44 22h-300z', '#a9b0b6')}</g>` +
    times(16, () => {
      // A shaving is an open arc. Its ends lie about 1.42 radii apart, less than the diameter, so
      // SVG keeps the radius as given, and the first 1 of the two flags takes the long way round.
      // A radius of 30 ends 27 across and 33 down.
      const [x, y, r] = [random(120, 1080), random(160, 1060), random(20, 44)]
      return line(
        `M${x.toFixed(0)} ${y.toFixed(0)}a${r.toFixed(0)} ${r.toFixed(0)} 0 1 1 ${(r * 0.9).toFixed(0)} ${(r * 1.1).toFixed(0)}`,
        '#f3dcb4',
        13,
      )
    })
  )
}
