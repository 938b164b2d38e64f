/** The smallest animation that shows whether the player works. */
export const turningSquare = {
  v: '5.7.0',
  fr: 30,
  ip: 0,
  op: 60,
  w: 64,
  h: 64,
  layers: [
    {
      ty: 4,
      ind: 1,
      ip: 0,
      op: 60,
      st: 0,
      ks: {
        p: { a: 0, k: [32, 32, 0] },
        a: { a: 0, k: [0, 0, 0] },
        r: {
          a: 1,
          k: [
            { t: 0, s: [0], i: { x: [0.6], y: [1] }, o: { x: [0.4], y: [0] } },
            { t: 60, s: [180] },
          ],
        },
      },
      shapes: [
        { ty: 'rc', p: { a: 0, k: [0, 0] }, s: { a: 0, k: [32, 32] }, r: { a: 0, k: 8 } },
        { ty: 'fl', c: { a: 0, k: [0.12, 0.44, 0.36, 1] }, o: { a: 0, k: 100 } },
      ],
    },
  ],
}
