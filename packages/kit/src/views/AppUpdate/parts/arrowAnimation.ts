/**
 * Builds the Lottie data for an arrow in two colours, one for each theme, so that no animation
 * files have to be loaded. Thirty frames at 30 per second make one second. The arrow fades in over
 * the first 12 frames, 0.4 seconds, while its centre climbs from y 44 to y 28, the middle of the
 * 56 by 56 canvas. A shaft and a head, both open lines drawn around the origin, share one stroke.
 * Colour parts run from 0 to 1, not to 255.
 */
type Colour = readonly [red: number, green: number, blue: number]

/**
 * Spread into the first keyframe of each pair, as Lottie keeps the easing of a stretch on the
 * keyframe that begins it.
 */
const ease = { i: { x: [0.3], y: [1] }, o: { x: [0.4], y: [0] } }

/** An arrow that rises into its place. */
const createArrow = (colour: Colour) => ({
  v: '5.7.0',
  fr: 30,
  ip: 0,
  op: 30,
  w: 56,
  h: 56,
  layers: [
    {
      ty: 4,
      ind: 1,
      ip: 0,
      op: 31,
      st: 0,
      ks: {
        o: {
          a: 1,
          k: [
            { t: 0, s: [0], ...ease },
            { t: 12, s: [100] },
          ],
        },
        p: {
          a: 1,
          k: [
            { t: 0, s: [28, 44, 0], ...ease },
            { t: 29, s: [28, 28, 0] },
          ],
        },
      },
      shapes: [
        {
          ty: 'gr',
          it: [
            ...[
              [
                [0, 12],
                [0, -12],
              ],
              [
                [-10, -2],
                [0, -12],
                [10, -2],
              ],
            ].map((points) => ({
              ty: 'sh',
              ks: {
                a: 0,
                k: { c: false, v: points, i: points.map(() => [0, 0]), o: points.map(() => [0, 0]) },
              },
            })),
            {
              ty: 'st',
              c: { a: 0, k: [...colour, 1] },
              o: { a: 0, k: 100 },
              w: { a: 0, k: 3 },
              lc: 2,
              lj: 2,
            },
            {
              ty: 'tr',
              p: { a: 0, k: [0, 0] },
              a: { a: 0, k: [0, 0] },
              s: { a: 0, k: [100, 100] },
              r: { a: 0, k: 0 },
              o: { a: 0, k: 100 },
            },
          ],
        },
      ],
    },
  ],
})

export const arrowAnimations = {
  light: createArrow([0.07, 0.13, 0.11]),
  dark: createArrow([0.93, 0.96, 0.95]),
}
