/*
 * Draws goods for sale, one function for each kind, as strings of SVG markup. Each function picks
 * its colours, builds the article from back to front and hands it to offered, which puts wall,
 * light and shadow behind it. The article is an argument, so its random draws are made before
 * offered picks the wall. Most articles are centred near x 600 and end around y 970, where the
 * shadow lies; the last argument of offered is half the width of that shadow and should follow the
 * width of the article. Tints come from darker and lighter, so a new base colour carries through
 * to handles, rims and seams.
 */
import { type Random, box, circle, glow, gradient, line, mix, pick, shape, times } from './brush'

/**
 * Shared by the kettle and the cup.
 */
const glazes = ['#f1ebdf', '#4f7a68', '#5a6068', '#c9744f', '#3f6f94', '#d9a441'] as const
const cloths = ['#c97f5c', '#5f8f86', '#d9b382', '#6b7fa8', '#a85f6a', '#7f8a5a'] as const

/** Something for sale, in front of a plain wall and standing on its shadow. */
const offered = (random: Random, thing: string, width = 300) =>
  gradient(
    'wall',
    pick(random, [['#fbf8f3', '#ece4d8'] as const, ['#f4f7f7', '#dde6e6'], ['#faf5f5', '#eadfdf']]),
  ) +
  glow('lit', 420, 300, 620, '#ffffff', 0.8) +
  `<ellipse cx="610" cy="980" rx="${width}" ry="46" fill="#3a2d22" opacity=".16"/>` +
  thing

/**
 * Shades lean towards a warm brown, not black, which keeps them close to the brown of the shadows.
 * The default share suits parts that lie behind; callers pass less for seams and rims.
 */
const darker = (colour: string, share = 0.25) => mix(colour, '#2a1f18', share)
const lighter = (colour: string, share = 0.35) => mix(colour, '#ffffff', share)

export function kettle(random: Random) {
  const glaze = pick(random, glazes)
  // Handle and spout come first, so that the body covers the ends where they join. The body
  // reaches down to 980, the middle line of the shadow, and with no width given the shadow extends
  // 300 to each side.
  return offered(
    random,
    line('M770 470C980 470 980 800 770 800', darker(glaze), 44) +
      line('M440 640C330 620 330 470 232 430', glaze, 56) +
      shape('M430 420h340l60 420q6 140 -110 140H480q-116 0 -110 -140z', glaze) +
      shape('M450 440h60l-40 480q-70 -20 -64 -90z', '#ffffff', 'opacity=".28"') +
      box(410, 386, 380, 48, darker(glaze, 0.15), 20) +
      `<ellipse cx="600" cy="380" rx="150" ry="44" fill="${lighter(glaze, 0.2)}"/>` +
      circle(600, 318, 36, '#b98a5e'),
  )
}

export function pot(random: Random) {
  const clay = pick(random, ['#a9714a', '#7f5a44', '#c08a5c'])
  // The handles reach 50 units under the body, which spans 250 to 950, so no gap shows at the
  // sides. The lid is a curve with its control point 260 up; such a curve rises half as far, to
  // 415, and the knob around 392 overlaps it there.
  return offered(
    random,
    box(180, 600, 120, 84, darker(clay), 38) +
      box(900, 600, 120, 84, darker(clay), 38) +
      shape('M250 540h700q10 430 -190 430H440q-200 0 -190 -430z', clay) +
      times(5, i => line(`M268 ${620 + i * 62}q332 44 664 0`, darker(clay, 0.12), 6, 'opacity=".6"')) +
      shape('M230 545q370 -260 740 0z', lighter(clay, 0.14)) +
      box(222, 520, 756, 44, darker(clay, 0.1), 22) +
      circle(600, 392, 46, darker(clay, 0.2)),
    420,
  )
}

export function pan(random: Random) {
  const iron = pick(random, ['#3a3d42', '#4a4440'])
  // The handle is turned on its own and comes first, so the round pan hides its inner end. The
  // hole in it is a disc in a wall-like colour and not an opening. Radii of 330, 290 and 262 leave
  // a rim of 40 and a slope of 28 around the base.
  return offered(
    random,
    `<g transform="rotate(-38 540 620)">${box(800, 582, 400, 76, '#9a6a44', 36)}${circle(1140, 620, 16, '#f4efe6')}</g>` +
      circle(520, 640, 330, iron) +
      circle(520, 640, 290, lighter(iron, 0.12)) +
      circle(520, 640, 262, darker(iron, 0.1)) +
      line('M330 500q70 -110 190 -120', '#ffffff', 16, 'opacity=".22"'),
    380,
  )
}

/** Stands for food and candles. */
export function jar(random: Random) {
  // A colour for the contents, used for the filling and, lightened by varying shares, for the
  // pieces in it.
  const inside = pick(random, ['#d99a3a', '#a85a2c', '#8a9a54', '#e8d3a8'])
  // The filling spans 374 to 826 and 440 to 946. Pieces have their centres at 420 to 780 and 480
  // to 900 with a radius of at most 40, so they stay within it. On the label, i is 0 for the first
  // bar, which makes it the longer, thicker and darker one, like a title above two lines of text.
  return offered(
    random,
    box(350, 350, 500, 620, '#ffffff', 70, 'opacity=".7"') +
      box(374, 440, 452, 506, inside, 54) +
      times(14, () =>
        circle(
          random(420, 780),
          random(480, 900),
          random(14, 40),
          lighter(inside, random(0.05, 0.4)),
          'opacity=".6"',
        ),
      ) +
      box(330, 270, 540, 110, '#b98a5e', 26) +
      box(330, 330, 540, 14, '#8a5f3e') +
      box(430, 580, 340, 230, '#fdfaf2', 14) +
      times(3, i => box(478, 628 + i * 52, i ? 200 : 244, i ? 14 : 24, i ? '#cbbfa8' : '#8a6a4a', 7)) +
      box(384, 470, 26, 400, '#ffffff', 13, 'opacity=".5"'),
  )
}

export function pouch(random: Random) {
  const paper = pick(random, ['#d9b98c', '#e8dcc4', '#b9c7a8'])
  const ink = pick(random, ['#6a4a30', '#3f6a4a', '#8a3f2a'])
  // The sides of the pouch slope by 40 over 600, so the top band, 92 high, has to grow by 6 on
  // each side to stay flush with them. The dashes of 2 with gaps of 18 turn a line of 500 into a
  // row of 25 small marks.
  return offered(
    random,
    shape('M340 330h520l40 600q0 50 -50 50H350q-50 0 -50 -50z', paper) +
      shape('M340 330h520l6 92H334z', darker(paper, 0.14)) +
      line('M350 400h500', '#ffffff', 6, 'stroke-dasharray="2 18" opacity=".8"') +
      circle(600, 640, 128, '#fffaf0') +
      line('M600 740V580M600 660q-70 -10 -70 -70q70 0 70 70M600 640q70 -10 70 -70q-70 0 -70 70', ink, 14) +
      box(470, 830, 260, 22, ink, 11, 'opacity=".7"'),
  )
}

export function cup(random: Random) {
  const glaze = pick(random, glazes)
  // Draws a cup whose opening is centred on x and y and whose foot is 400 lower. Both ends of the
  // handle lie inside the outline, where the body painted next covers them. The final arc follows
  // just the far half of the rim, as its sweep runs over the top from left to right.
  const one = (x: number, y: number, colour: string) =>
    line(
      `M${x + 170} ${y + 90}C${x + 330} ${y + 80} ${x + 310} ${y + 290} ${x + 150} ${y + 280}`,
      darker(colour, 0.1),
      36,
    ) +
    shape(`M${x - 190} ${y}h380l-24 330q-6 70 -76 70h-180q-70 0 -76 -70z`, colour) +
    `<ellipse cx="${x}" cy="${y}" rx="190" ry="46" fill="${darker(colour, 0.3)}"/><ellipse cx="${x}" cy="${y + 8}" rx="168" ry="34" fill="#7a4a2a"/>` +
    line(`M${x - 190} ${y}a190 46 0 0 1 380 0`, '#3f5f8a', 10)
  // The lighter cup stands 140 higher, which reads as further back. It goes first, because the two
  // overlap between 500 and 620 and the front one must win.
  return offered(random, one(690, 430, lighter(glaze)) + one(430, 570, glaze), 420)
}

/** Stands for gloves with whole fingers. */
export function gloves(random: Random) {
  const cloth = pick(random, cloths)
  // Each glove is drawn around the origin, then turned and moved into place. A stripe falls by 84
  // on its way across and the next one starts 84 lower, so each begins at the height where the one
  // before ended. The cuff comes last and hides the ends of the lowest stripe.
  const one = (x: number, turn: number, colour: string) =>
    `<g transform="translate(${x} 620) rotate(${turn})">${shape('M-130 330V-150q0 -190 130 -190t130 190v60q10 -90 90 -70q60 20 30 110l-120 190v190z', colour)}${times(6, i => line(`M-112 ${-200 + i * 84}l224 84`, '#ffffff', 5, 'opacity=".35"'))}${box(-146, 280, 292, 78, '#fbf5ea', 22)}</g>`
  return offered(random, one(760, 14, darker(cloth, 0.12)) + one(430, -10, cloth), 400)
}

/** Gloves that leave the tips of the fingers free. */
export function halfGloves(random: Random) {
  const cloth = pick(random, cloths)
  // A finger is a box with a dark ellipse near its top edge, which looks like an opening seen at a
  // slant. It turns around its own origin before it is moved.
  const finger = (x: number, y: number, turn: number, colour: string) =>
    `<g transform="translate(${x} ${y}) rotate(${turn})">${box(-36, -84, 72, 190, colour, 16)}<ellipse cy="-82" rx="36" ry="15" fill="${darker(colour, 0.5)}"/></g>`
  // Four fingers stand 78 apart and are 72 wide, so 6 stays free between them before they fan out
  // from -6 to 6 degrees. The remainder by 3 is 0 for the outer two, which sit 22 lower than the
  // middle ones. Fingers and thumb come before the palm, which covers their lower ends.
  const one = (x: number, turn: number, colour: string) =>
    `<g transform="translate(${x} 640) rotate(${turn})">${times(4, i => finger(-117 + i * 78, i % 3 ? -226 : -204, -6 + i * 4, colour))}${finger(188, 20, 44, colour)}${box(-154, -190, 308, 460, colour, 60)}${times(3, i => box(-112 + i * 80, -110, 62, 130, lighter(colour, 0.25), 22))}${box(-150, 200, 300, 104, '#2f343a', 26)}${box(20, 222, 130, 60, '#fbf5ea', 14)}</g>`
  return offered(random, one(790, 12, darker(cloth, 0.12)) + one(390, -10, cloth), 420)
}

/** A woven strap with the camera that hangs on it. */
export function strap(random: Random) {
  const cloth = pick(random, cloths)
  // One path for four strokes, which must run exactly on top of each other. Its ends at 392 and
  // 808 are the middles of the two tabs drawn over them.
  const band = 'M392 760C120 120 1080 120 808 760'
  // The strokes get narrower, from 92 to 76, 30 and 8, so each leaves the edge of the one below in
  // view; the first shows as a border of 8. A dash of 1 on a stroke 30 wide gives thin bars across
  // the strap, one every 45 units. The camera follows the tabs and covers their lower part.
  return offered(
    random,
    line(band, darker(cloth, 0.2), 92) +
      line(band, cloth, 76) +
      line(band, '#fbf5ea', 30, 'stroke-dasharray="1 44"') +
      line(band, darker(cloth, 0.35), 8, 'stroke-dasharray="22 22"') +
      box(350, 690, 84, 110, '#8a5f3e', 16) +
      box(766, 690, 84, 110, '#8a5f3e', 16) +
      box(500, 690, 200, 90, '#3a4047', 22) +
      box(350, 740, 500, 230, '#2f343a', 34) +
      circle(600, 858, 100, '#d9dcdf') +
      circle(600, 858, 82, '#22262c') +
      circle(600, 858, 46, '#4f86a6') +
      circle(580, 838, 14, '#ffffff', 'opacity=".7"') +
      circle(780, 790, 18, '#d9574a'),
  )
}

/** A razor on a wooden handle, with which bakers cut their dough. */
export const blade = (random: Random) =>
  offered(
    random,
    `<g transform="rotate(-34 600 620)">${box(180, 580, 500, 84, '#a9714a', 40)}${box(210, 594, 420, 16, '#ffffff', 8, 'opacity=".25"')}${box(660, 598, 130, 48, '#c9a24a', 12)}${shape('M740 540q170 -36 330 20v124q-160 -56 -330 -20z', '#cfd4d8')}${line('M790 606q110 -16 220 12', '#8a9096', 16)}${line('M740 540q170 -36 330 20', '#ffffff', 10)}</g>`,
    360,
  )

export function poles(random: Random) {
  const metal = pick(random, ['#d9574a', '#3f7fa6', '#4f9a6a', '#d9a441'])
  // A pole is drawn upright around the origin, with the grip from -440 and the tip down to 416.
  // The grip overlaps the shaft by 20, so the two stay joined.
  const one = (x: number, turn: number) =>
    `<g transform="translate(${x} 600) rotate(${turn})">${box(-13, -250, 26, 620, '#c3c9cf', 12)}${box(-15, -120, 30, 210, metal, 8)}${box(-28, -440, 56, 210, '#2f343a', 26)}${line('M-20 -300q-110 90 10 190', '#2f343a', 13)}${circle(0, 300, 44, '#2f343a')}${shape('M-9 370h18l-9 46z', '#8a9096')}</g>`
  // Opposite turns of 13 degrees lean the grips apart and bring the tips together: 416 below the
  // origin, a tip moves about 94 sideways, from 500 to 594 and from 700 to 606. That is why a
  // narrow shadow is enough.
  return offered(random, one(500, -13) + one(700, 13), 260)
}

export function scratcher(random: Random) {
  const card = pick(random, ['#cf9f66', '#c49058'])
  // The same outline serves as the filled card and as the clip for its grooves, so the grooves end
  // precisely at the curved edge. The highlight along the top repeats the first two curves of it
  // and has to change with them.
  const outline = 'M150 700q220 150 450 30t450 -50v230q0 50 -50 50H200q-50 0 -50 -50z'
  // The grooves are plain upright lines from 660 to 980, longer than the card is high, and the
  // clip trims them. The id in clipPath and the one in url have to stay the same, or the trimming
  // is lost.
  return offered(
    random,
    `<clipPath id="card"><path d="${outline}"/></clipPath>` +
      shape(outline, card) +
      times(44, i =>
        line(`M${160 + i * 21} 660v320`, darker(card, 0.2), 6, 'opacity=".5" clip-path="url(#card)"'),
      ) +
      line('M150 700q220 150 450 30t450 -50', lighter(card, 0.35), 22) +
      circle(800, 620, 66, pick(random, cloths)) +
      line('M750 590q50 50 100 0M760 650q40 -40 80 0', '#ffffff', 7, 'opacity=".7"'),
    470,
  )
}

/** A toy for cats, on a rod. */
export const wand = (random: Random) =>
  offered(
    random,
    line('M300 960L820 300', '#b98a5e', 22) +
      line('M820 300q150 60 70 250', '#6a5a4a', 6) +
      times(9, i =>
        shape(
          'M890 560q-44 120 0 250q44 -130 0 -250z',
          pick(random, ['#f2a7b5', '#f4b740', '#8fb8d9', '#7fae7a']),
          `transform="rotate(${-56 + i * 14} 890 560)"`,
        ),
      ) +
      circle(890, 560, 24, '#d9a441'),
    260,
  )

export function bookmark(random: Random) {
  const brass = pick(random, ['#c9a24a', '#b98a4a'])
  // The ornament is a chain of five curves that swing left and right in turn. Each climbs 90 but
  // the next starts only 70 higher, so they overlap by 20 and look like one line: the first ends
  // at 90, the second starts at 110.
  const one = (x: number, turn: number) =>
    `<g transform="translate(${x} 600) rotate(${turn})">${box(-72, -330, 144, 620, brass, 24)}${box(-52, -310, 104, 580, lighter(brass, 0.2), 16)}${circle(0, -250, 22, '#f6f1e8')}${line('M0 -250q-60 -110 -10 -190', '#8a3f2a', 10)}${times(5, i => line(`M0 ${180 - i * 70}q${i % 2 ? 44 : -44} -26 0 -90`, darker(brass), 9))}</g>`
  return offered(random, one(700, 12) + one(480, -9), 280)
}

export function planter(random: Random) {
  const clay = pick(random, ['#c9744f', '#7f9a86', '#d9b98c'])
  return offered(
    random,
    times(6, i => {
      // Lays six pots out in three columns and two rows. Number 4 falls in column 1 of row 1, at
      // 600, 790. The lower row comes later, so its leaves stand in front of the pots above.
      const [x, y] = [330 + (i % 3) * 270, 560 + Math.floor(i / 3) * 230]
      // Leaves return to their starting point and come before the pot, whose rim covers that
      // point. Odd numbers get a lighter pot; with three columns this makes a chequered pattern,
      // as the second row starts with an odd number.
      return (
        times(3, leaf =>
          shape(
            `M${x} ${y}q${-70 + leaf * 50} -70 ${-50 + leaf * 50} -150q${60 - leaf * 20} 70 ${50 - leaf * 50} 150z`,
            mix('#4f8a4a', '#a8cf7a', leaf / 3),
          ),
        ) +
        shape(`M${x - 110} ${y}h220l-30 170h-160z`, i % 2 ? lighter(clay, 0.15) : clay) +
        box(x - 122, y - 18, 244, 40, darker(clay, 0.1), 12)
      )
    }),
    440,
  )
}

/** Stands for raincoats, and bags to wear. */
export function raincoat(random: Random) {
  const cloth = pick(random, ['#f0b93a', '#4f86a6', '#6f9a6a', '#d9705a'])
  // Body and sleeves are a single outline, mirrored around x 600. Two shapes make the hood, the
  // much darker inner one giving it depth. The buttons sit at 628, beside the front seam at 600
  // and not on it.
  return offered(
    random,
    shape('M420 330L230 800l110 50l90 -220v330h340V630l90 220l110 -50L780 330z', cloth) +
      shape('M430 350q-10 -180 170 -180t170 180q-170 90 -340 0z', darker(cloth, 0.12)) +
      shape('M490 340q0 -110 110 -110t110 110q-110 50 -220 0z', darker(cloth, 0.4)) +
      line('M600 390V950', darker(cloth, 0.2), 8) +
      times(4, i => circle(628, 480 + i * 120, 13, '#ffffff')) +
      box(450, 740, 110, 90, darker(cloth, 0.1), 10) +
      box(650, 740, 110, 90, darker(cloth, 0.1), 10),
  )
}

export function boots(random: Random) {
  const rubber = pick(random, ['#d9574a', '#f0b93a', '#4f86a6', '#6f9a6a'])
  // Here x is the left edge of the shaft and not the middle. The foot points right and the boot
  // ends about 390 further on, which the sole of 396 matches with a small margin.
  const one = (x: number, colour: string) =>
    shape(`M${x} 380h220v330q150 40 170 130q10 60 -10 100H${x}z`, colour) +
    box(x - 14, 350, 248, 62, lighter(colour, 0.5), 20) +
    box(x - 8, 916, 396, 50, '#fbf5ea', 18) +
    line(`M${x + 44} 450v300`, '#ffffff', 18, 'opacity=".35"')
  // The boot behind is darker and drawn first; the front one reaches to 668 and overlaps its heel
  // at 560.
  return offered(random, one(560, darker(rubber, 0.12)) + one(280, rubber), 430)
}

export function tote(random: Random) {
  const cloth = pick(random, ['#f1e6d0', '#d9c7a8', '#5f7f86', '#c97f5c'])
  // The handles end at 470, 30 below the top edge of the bag, which is painted over them. The ring
  // of the print has no fill, so the cloth shows through it.
  return offered(
    random,
    line('M450 470C450 180 750 180 750 470', darker(cloth, 0.15), 30) +
      shape('M300 440h600l36 480q4 50 -46 50H310q-50 0 -46 -50z', cloth) +
      line('M312 476h576', darker(cloth, 0.2), 5, 'stroke-dasharray="16 12"') +
      circle(
        600,
        690,
        130,
        'none',
        `stroke="${pick(random, ['#3f6a4a', '#8a3f2a', '#31506f'])}" stroke-width="12"`,
      ) +
      shape('M500 740l70 -110l44 60l30 -40l60 90z', '#3f6a4a'),
    380,
  )
}

export function backpack(random: Random) {
  const cloth = pick(random, ['#3f6f6a', '#c9744f', '#45587a', '#7f8a4a'])
  // The side pockets reach 40 units under the body, so they seem to be sewn on behind it. A strap
  // of 38 starts at 440 and its buckle of 58 at 430, which gives both the same middle, 459, and
  // the second pair repeats this 280 further right.
  return offered(
    random,
    line('M520 250q80 -110 160 0', darker(cloth, 0.3), 30) +
      box(200, 560, 150, 320, darker(cloth, 0.15), 50) +
      box(850, 560, 150, 320, darker(cloth, 0.15), 50) +
      box(310, 240, 580, 730, cloth, 150) +
      box(366, 610, 468, 300, darker(cloth, 0.12), 50) +
      line('M390 680h420', '#f0d9a8', 9) +
      shape('M320 420q280 120 560 0v-60q-10 -120 -140 -120H460q-130 0 -140 120z', lighter(cloth, 0.12)) +
      times(
        2,
        i => box(440 + i * 280, 410, 38, 190, '#2f343a', 8) + box(430 + i * 280, 540, 58, 44, '#c9a24a', 8),
      ),
    400,
  )
}

export function hat(random: Random) {
  const straw = pick(random, ['#e6c98c', '#d9b272', '#efe0bd'])
  // The rings on the brim shrink by 34 across and 14 down and rise by 3 each time, from 450 by 138
  // to 280 by 68, which suggests a brim that climbs to the crown. Crown and band then cover their
  // inner parts. Both share the same lower curve, so the band follows the foot of the crown.
  return offered(
    random,
    `<ellipse cx="600" cy="760" rx="470" ry="150" fill="${straw}"/>` +
      times(
        6,
        i =>
          `<ellipse cx="600" cy="${760 - i * 3}" rx="${450 - i * 34}" ry="${138 - i * 14}" fill="none" stroke="${darker(straw, 0.14)}" stroke-width="5"/>`,
      ) +
      shape('M350 730q0 -370 250 -370t250 370q-250 90 -500 0z', lighter(straw, 0.12)) +
      shape('M350 730q-2 -70 8 -110q242 84 484 0q10 40 8 110q-250 90 -500 0z', pick(random, cloths)),
    440,
  )
}

export function tripod(random: Random) {
  const accent = pick(random, ['#d9574a', '#3f7fa6'])
  // The legs spread from one point at 600, 520 to 360, 600 and 840. The accent block from 500 to
  // 560 is painted over that point and hides the joint. The middle leg is lighter, to set it apart
  // from the other two.
  return offered(
    random,
    times(3, i => line(`M600 520L${360 + i * 240} 960`, i === 1 ? '#4a5058' : '#2f343a', 32)) +
      box(576, 330, 48, 220, '#4a5058', 12) +
      box(390, 180, 420, 230, '#22262c', 34) +
      box(414, 202, 372, 186, mix('#8fc0dc', accent, 0.1), 16) +
      shape('M414 388l130 -110l80 66l60 -50l102 94z', '#5f8f6a') +
      box(546, 500, 108, 60, accent, 16),
  )
}

/** Lamps of all kinds. */
export function lamp(random: Random) {
  const metal = pick(random, ['#e9e4da', '#3f4a54', '#d9a441', '#5f8f86'])
  // This glow is part of the article, so it lies over the wall and its light but behind the lamp.
  // The bars come after the bright panes to stand in front of them, and the base covers their
  // lower ends.
  return offered(
    random,
    glow('shine', 600, 560, 520, '#ffd98a', 0.75) +
      line('M430 330C430 130 770 130 770 330', darker(metal), 24) +
      box(420, 320, 360, 90, metal, 30) +
      box(450, 410, 300, 420, '#fff3c9', 40) +
      box(480, 450, 240, 340, '#ffe08f', 36) +
      times(3, i => box(470 + i * 120, 400, 14, 440, darker(metal, 0.1))) +
      box(400, 820, 400, 140, metal, 34) +
      circle(600, 890, 24, '#d9574a'),
  )
}

export function blanket(random: Random) {
  const wool = pick(random, ['#d9c7b0', '#a8b8b0', '#c99a86', '#8a94a8'])
  // Each layer starts 8 further in and is 16 narrower, so the pile stays centred on 600. Layers
  // are 134 high but only 124 apart, and the overlap of 10 closes the gaps that the round corners
  // would leave.
  return offered(
    random,
    times(4, i => box(270 + i * 8, 460 + i * 124, 660 - i * 16, 134, i % 2 ? lighter(wool, 0.2) : wool, 60)) +
      times(4, i =>
        times(11, stripe => line(`M${320 + stripe * 56} ${476 + i * 124}v96`, '#ffffff', 6, 'opacity=".4"')),
      ) +
      times(15, i => line(`M${300 + i * 42} 950v44`, wool, 9)),
    400,
  )
}

/** Stands for everything that has pages. */
export function notebook(random: Random) {
  const cover = pick(random, ['#31506f', '#8a3f3a', '#4f7a5a', '#d9a441', '#6b5a7a'])
  // The pages are a box as large as the cover but shifted by 20 right and down, so they show along
  // two edges. Everything lies in one group, which turns the book as a whole.
  return offered(
    random,
    `<g transform="rotate(-7 600 620)">${box(360, 270, 520, 700, '#f7f1e4', 18)}${box(340, 250, 520, 700, cover, 22)}${box(340, 250, 70, 700, darker(cover, 0.2), 22)}${box(780, 250, 18, 700, lighter(cover, 0.4))}${box(470, 390, 250, 150, '#fbf5ea', 10)}${box(500, 430, 190, 16, darker(cover, 0), 8)}${box(500, 474, 130, 12, '#cbbfa8', 6)}</g>`,
  )
}

export const spoon = (random: Random) =>
  offered(
    random,
    times(3, i => {
      // The steps of 0.3 are larger than the random part of up to 0.1, so the shares fall in 0 to
      // 0.1, 0.3 to 0.4 and 0.6 to 0.7. The spoons thus always darken from left to right, in three
      // separate tones.
      const timber = mix('#c08a5c', '#7a4a2c', i * 0.3 + random(0, 0.1))
      // Turns of -12, 0 and 12 degrees spread the bowls and bring the handles together, like a
      // fan.
      return `<g transform="translate(${420 + i * 180} 620) rotate(${-12 + i * 12})">${box(-20, -60, 40, 400, timber, 20)}<ellipse cy="-170" rx="84" ry="140" fill="${timber}"/><ellipse cy="-180" rx="60" ry="106" fill="${darker(timber, 0.12)}"/></g>`
    }),
    320,
  )

export function flask(random: Random) {
  const steel = pick(random, ['#6f8fa6', '#d9d4ca', '#4f6a5a', '#c9705a'])
  // The body starts at 350, 10 above the lower edge of the cap, and is painted over it so that no
  // wall shows between them.
  return offered(
    random,
    box(450, 190, 300, 170, '#d9dcdf', 40) +
      box(420, 350, 360, 620, steel, 70) +
      box(420, 430, 360, 22, darker(steel, 0.2)) +
      box(456, 470, 40, 420, '#ffffff', 20, 'opacity=".35"') +
      shape('M560 760l60 -90l60 90z', '#ffffff', 'opacity=".75"'),
    260,
  )
}

/** Stands for gifts, and sets of small things. */
export function giftBox(random: Random) {
  const paper = pick(random, ['#b5413a', '#3f6f6a', '#d9a441', '#7a5a8a'])
  const ribbon = pick(random, ['#f4dfae', '#ffffff'])
  // The ribbon runs from the top of the lid to the foot of the box, so it has to follow both. The
  // two loops are mirrored and meet at 600, 420, where the knot covers the joint.
  return offered(
    random,
    box(270, 500, 660, 470, paper, 18) +
      box(240, 420, 720, 130, lighter(paper, 0.1), 18) +
      box(560, 420, 80, 550, ribbon) +
      shape(
        'M600 420q-210 -40 -190 -150q120 -70 190 150zM600 420q210 -40 190 -150q-120 -70 -190 150z',
        ribbon,
      ) +
      circle(600, 416, 32, darker(ribbon, 0.12)),
    420,
  )
}

export function umbrella(random: Random) {
  const cloth = pick(random, cloths)
  // The canopy covers the top of the stick. Its lower edge is made of six arches of 150, which
  // lead from 1050 back to 150. The ribs end at 450, 600 and 750, each on a point where two arches
  // meet, so a change in the arches moves the ribs as well.
  return offered(
    random,
    line('M600 260V900q0 70 64 70t64 -60', '#8a5f3e', 24) +
      shape(
        'M150 640q40 -400 450 -400t450 400q-75 -90 -150 0q-75 -90 -150 0q-75 -90 -150 0q-75 -90 -150 0q-75 -90 -150 0q-75 -90 -150 0z',
        cloth,
      ) +
      times(3, i => line(`M600 240Q${420 + i * 180} 400 ${450 + i * 150} 640`, darker(cloth, 0.18), 7)),
    200,
  )
}

/** Stands for goods that aren't sent, but shown on the phone. */
export function ticket(random: Random) {
  const paper = pick(random, ['#f0b93a', '#e58a6a', '#6fa6a0', '#8f9bd0'])
  // The notches are discs in a wall-like colour, centred on the two short edges at 170 and 1030,
  // so they have to move when the width does. The bars at the right start every 20 units; each
  // third one is 14 wide instead of 8, which makes the gaps uneven.
  return offered(
    random,
    `<g transform="rotate(-9 600 620)">${box(170, 420, 860, 400, paper, 30)}${circle(170, 620, 46, '#f3eee6')}${circle(1030, 620, 46, '#f3eee6')}${line('M770 450v340', '#ffffff', 8, 'stroke-dasharray="4 26"')}${box(260, 520, 380, 40, '#ffffff', 20)}${box(260, 610, 270, 24, '#ffffff', 12, 'opacity=".7"')}${box(260, 670, 320, 24, '#ffffff', 12, 'opacity=".7"')}${times(7, i => box(826 + i * 20, 500, i % 3 ? 8 : 14, 240, '#3a2d22', 2, 'opacity=".7"'))}</g>`,
    440,
  )
}

/** Stands for stickers, badges and other small round things. */
export const badges = (random: Random) =>
  offered(
    random,
    times(7, i => {
      // Number 0 takes the middle, and the other six stand around it at a distance of 270. An
      // angle of 1.047 is about a sixth of a turn, so neighbours are also about 270 apart, more
      // than the 248 that two badges of radius 124 need. Number 1 lands near 735, 854.
      const [x, y] = i ? [600 + Math.cos(i * 1.047) * 270, 620 + Math.sin(i * 1.047) * 270] : [600, 620]
      // Picked anew for each badge, so colours can repeat.
      const colour = pick(random, ['#f2a7b5', '#f4b740', '#8fb8d9', '#7fae7a', '#c9a0d0', '#ef8e6a'])
      return (
        circle(x, y + 8, 124, '#3a2d22', 'opacity=".14"') +
        circle(x, y, 124, '#ffffff') +
        circle(x, y, 106, colour) +
        circle(x - 34, y - 12, 13, '#3a2d22') +
        circle(x + 34, y - 12, 13, '#3a2d22') +
        line(`M${x - 26} ${y + 26}q26 28 52 0`, '#3a2d22', 10)
      )
    }),
    400,
  )
