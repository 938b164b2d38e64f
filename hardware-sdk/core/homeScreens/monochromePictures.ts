/**
 * Draws the monochrome pictures as hex digits. A picture is a function that says whether a point
 * is lit; small shapes are built from discs and lines and joined or cut by "any" and "without".
 * Nothing is computed until a picture is asked for by name: then its function is asked about each
 * point of a 128 by 64 grid, from row 0 on. Shapes may reach past the grid, since points outside
 * are never asked for.
 */
type Shape = (x: number, y: number) => boolean
type Point = readonly [x: number, y: number]

const width = 128
const height = 64
const middle: Point = [64, 32]

const any =
  (...shapes: Shape[]): Shape =>
  (x, y) =>
    shapes.some((shape) => shape(x, y))

const without =
  (shape: Shape, hole: Shape): Shape =>
  (x, y) =>
    shape(x, y) && !hole(x, y)

const distance = (x: number, y: number, [toX, toY]: Point) => Math.sqrt((x - toX) ** 2 + (y - toY) ** 2)
const angle = (x: number, y: number) => Math.atan2(y - middle[1], x - middle[0])

const disc =
  (center: Point, radius: number): Shape =>
  (x, y) =>
    distance(x, y, center) <= radius

/**
 * Lit from just beyond the inner radius up to the outer one: radius 29 with stroke 2 covers
 * distances above 27 and up to 29.
 */
const ring = (center: Point, radius: number, stroke = 1.5): Shape =>
  without(disc(center, radius), disc(center, radius - stroke))

const line = (stroke: number, ...points: Point[]): Shape =>
  any(
    ...points.slice(1).map((to, index): Shape => {
      // The slice dropped the first point, so the same index in the full list is the point before
      // this one.
      const from = points[index] ?? to
      const [dx, dy] = [to[0] - from[0], to[1] - from[1]]
      return (x, y) => {
        // How far along the segment the point's foot lies, 0 at the start and 1 at the end. From
        // [0, 0] to [10, 0], the point (5, 1) gives 50 / 100 = 0.5. Two equal points in a row
        // would give 0 / 0, and that segment would stay dark.
        const along = ((x - from[0]) * dx + (y - from[1]) * dy) / (dx * dx + dy * dy)
        // Held between 0 and 1, a point beyond an end is measured to that end, which makes the
        // ends round and closes the corners between segments.
        const part = Math.min(1, Math.max(0, along))
        return distance(x, y, [from[0] + part * dx, from[1] + part * dy]) <= stroke / 2
      }
    }),
  )

const coinLetter = ([x, y]: Point): Shape => {
  // The right half of a ring. With radius 8.5 and stroke 4, the upper bowl runs from 15 to 11
  // above the letter's middle, just as the bar at 13 above does, so the two join without a step.
  const bowl = (center: Point, radius: number): Shape => {
    const whole = ring(center, radius, 4)
    return (atX, atY) => atX >= center[0] && whole(atX, atY)
  }
  return any(
    line(4, [x - 6, y - 13], [x - 6, y + 13]),
    line(4, [x - 6, y - 13], [x, y - 13]),
    line(4, [x - 6, y], [x, y]),
    line(4, [x - 6, y + 13], [x, y + 13]),
    bowl([x, y - 6.5], 8.5),
    bowl([x, y + 6.5], 8.5),
    ...[-4, 1].flatMap((at) =>
      [-1, 1].map((side) => line(2, [x + at, y + side * 14], [x + at, y + side * 18])),
    ),
  )
}

/**
 * Eyes and mouth are cut out after the rest is joined, so they stay dark on the lit head.
 */
const catHead = ([x, y]: Point): Shape =>
  without(
    any(
      disc([x, y], 13),
      line(4, [x - 10, y - 8], [x - 10, y - 17], [x - 2, y - 10]),
      line(4, [x + 10, y - 8], [x + 10, y - 17], [x + 2, y - 10]),
      ...[-1, 1].flatMap((side) =>
        [3, 7].map((at) => line(1, [x + side * 10, y + 3], [x + side * 21, y + at])),
      ),
    ),
    any(
      disc([x - 5, y - 2], 2),
      disc([x + 5, y - 2], 2),
      line(1.5, [x - 4, y + 5], [x, y + 7], [x + 4, y + 5]),
    ),
  )

/**
 * A plus of five points each way, since a stroke of 1 reaches half a point to either side.
 */
const sparkle = ([x, y]: Point): Shape =>
  any(line(1, [x - 2, y], [x + 2, y]), line(1, [x, y - 2], [x, y + 2]))

/**
 * The sine is 0 in as many directions as the count says, evenly spread. Close to such a direction,
 * the product is about count / 2 times the distance from the spoke, so the limit of count / 4
 * keeps spokes about one point wide for whatever count. Nearer to the middle than count / 4,
 * everything is lit.
 */
const spokes =
  (count: number): Shape =>
  (x, y) =>
    Math.abs(Math.sin((angle(x, y) * count) / 2)) * distance(x, y, middle) < count / 4

const star = (radius: number): Shape =>
  line(
    1.2,
    ...Array.from({ length: 11 }, (_, tip): Point => {
      // Even tips lie on the full radius and odd ones on half of it, a tenth of a turn apart. The
      // eleventh is back at the first, which closes the outline.
      const [from, turn] = [tip % 2 ? radius / 2 : radius, (tip * Math.PI) / 5]
      return [middle[0] + from * Math.cos(turn), middle[1] + from * Math.sin(turn)]
    }),
  )

/**
 * Measured straight up and down from the curve: level 22 with depth 2 swings between 20 and 24.
 */
const wave =
  (level: number, depth: number): Shape =>
  (x, y) =>
    Math.abs(y - level - depth * Math.sin(x / 6)) < 1.2

const steam = (x: number): Shape => any(line(1.5, [x, 6], [x + 3, 9], [x, 13], [x + 3, 17]))

const pad = (...points: Point[]): Shape => {
  const end = points.at(-1) ?? middle
  // The hole is cut last, or the line that runs to the middle of the disc would fill it.
  return without(any(line(1.5, ...points), disc(end, 3.5)), disc(end, 1.5))
}

/** Drawn when they are asked for. Without one, the device shows its own. */
const pictures: Record<string, Shape | undefined> = {
  default: undefined,
  original: line(7, [52, 14], [52, 50], [52, 32], [76, 14], [52, 32], [76, 50]),
  circleweb: any((x, y) => distance(x, y, middle) % 10 < 1.2, spokes(12)),
  circuit: any(
    ring(middle, 12),
    pad([76, 32], [120, 32]),
    pad([52, 32], [8, 32]),
    pad([72, 23], [84, 11], [112, 11]),
    pad([56, 23], [44, 11], [16, 11]),
    pad([72, 41], [84, 53], [112, 53]),
    pad([56, 41], [44, 53], [16, 53]),
  ),
  starweb: any(...[10, 22, 36, 54, 76].map(star), spokes(5)),
  stars: any(
    ...Array.from({ length: 26 }, (_, at) => sparkle([4 + ((at * 73) % 121), 4 + ((at * at * 11) % 57)])),
  ),
  bitcoin_b2: any(ring(middle, 29, 2), coinLetter(middle)),
  bitcoin_shade: any(
    (x, y) => (x + y) % 2 === 0 && disc(middle, 29)(x, y) && !disc(middle, 21)(x, y),
    coinLetter(middle),
  ),
  bitcoin_b: coinLetter(middle),
  bitcoin_full: without(disc(middle, 29), coinLetter(middle)),
  bitcat: any(catHead([38, 36]), ring([92, 32], 25, 2), coinLetter([92, 32])),
  nyancat: any(
    catHead([98, 34]),
    without(any(wave(22, 2), wave(28, 2), wave(34, 2), wave(40, 2), wave(46, 2)), (x) => x > 74),
    sparkle([20, 10]),
    sparkle([62, 8]),
    sparkle([44, 57]),
  ),
  coffee: any(
    line(3, [44, 24], [47, 52], [73, 52], [76, 24], [44, 24]),
    without(ring([77, 35], 9, 3), (x) => x < 75),
    line(2, [36, 58], [84, 58]),
    steam(52),
    steam(60),
    steam(68),
  ),
  mountains: any(
    line(2, [0, 56], [34, 18], [58, 44], [84, 10], [127, 56]),
    line(1.5, [24, 29], [34, 33], [43, 28]),
    ring([108, 14], 7),
  ),
  waves: any(...[8, 20, 32, 44, 56].map((level) => wave(level, 3))),
}

export const monochromeSize = { width, height }

/**
 * The default is listed as well, though its value is undefined, since the key is there.
 */
export const monochromeNames: readonly string[] = Object.keys(pictures)

/** A bit for each point, row by row, as the devices take it. */
export function drawMonochromePicture(name: string): string {
  const isLit = pictures[name]
  // Covers both the default and a name that isn't in the table.
  if (!isLit) return ''
  const digits = Array.from({ length: (width * height) / 4 }, (_, index) => {
    // Digit 33 starts at point 132, which is x 4 in row 1. The width divides by four, so no digit
    // spans two rows.
    const [x, y] = [(index * 4) % width, Math.floor((index * 4) / width)]
    // The leftmost point is the highest bit: lit, dark, dark, lit gives 1001, the digit 9.
    return [0, 1, 2, 3].reduce((bits, at) => bits * 2 + Number(isLit(x + at, y)), 0).toString(16)
  })
  return digits.join('')
}
