/*
 * Checks the module matrix and its path against an independent reader: the path is painted into a
 * pixel buffer and jsqr has to read the same text from it. One test pins the exact path of a small
 * matrix, and the last expects a text of 3000 characters to throw.
 */
import readQRCode from 'jsqr'
import { expect, test } from 'vitest'
import { generateMatrix, type ModuleMatrix } from './generateMatrix'
import { transformMatrixIntoPath } from './transformMatrixIntoPath'

const quietZone = 4
const pointsPerModule = 4

/** What a camera sees: the strokes of the path, with light around them. */
function photograph(matrix: ModuleMatrix) {
  const side = (matrix.length + 2 * quietZone) * pointsPerModule
  const pixels = new Uint8ClampedArray(side * side * 4).fill(255)
  const { path, cellSize } = transformMatrixIntoPath(matrix, matrix.length * pointsPerModule)
  // Each match is one stroke, a move and the line right after it. The pattern ends with a space
  // because each command of the path does.
  for (const [, from, y, to] of path.matchAll(/M(\S+) (\S+) L(\S+) \S+ /g)) {
    // Half a module to both sides of the middle: with cellSize 4 a stroke at y = 2 fills rows 0 to
    // 3.
    for (let row = Number(y) - cellSize / 2; row < Number(y) + cellSize / 2; row++) {
      for (let column = Number(from); column < Number(to); column++) {
        const margin = quietZone * pointsPerModule
        // Blackens three of the four bytes of a pixel, so the alpha stays at 255.
        pixels.fill(
          0,
          ((row + margin) * side + column + margin) * 4,
          ((row + margin) * side + column + margin) * 4 + 3,
        )
      }
    }
  }
  return { pixels, side }
}

test('a run of dark modules becomes one stroke', () => {
  const matrix = [
    [1, 1, 0],
    [0, 1, 1],
    [1, 0, 1],
  ]
  expect(transformMatrixIntoPath(matrix, 30)).toEqual({
    cellSize: 10,
    path: 'M0 5 L20 5 M10 15 L30 15 M0 25 L10 25 M20 25 L30 25 ',
  })
})

test.each([
  { kind: 'an address', text: '0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed' },
  { kind: 'a part of a message', text: 'UR:BYTES/7-9/LPATBBCFAAOXAYKTGHHN' },
  { kind: 'letters of all kinds', text: 'Zahlung für Müller ✓' },
  { kind: 'a long text', text: 'kelvra://pair?'.padEnd(700, 'a1B2') },
])('a reader finds $kind again', ({ text }) => {
  const { pixels, side } = photograph(generateMatrix(text, 'M'))
  expect(readQRCode(pixels, side, side)?.data).toBe(text)
})

test('a text longer than any code is refused', () => {
  expect(() => generateMatrix('a'.repeat(3000), 'L')).toThrow()
})
