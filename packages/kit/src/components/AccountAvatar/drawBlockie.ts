import { sha256 } from '@noble/hashes/sha2.js'
import { ownDrawing } from '@platform/common/ownDrawing'
import { memoize } from '@shared/helpers/memoize'

const cells = 8
const half = cells / 2

const toHue = (byte = 0) => Math.round((byte / 256) * 360)

/** Halves mirror each other, so that the pattern reads as one figure. */
const rowOf = (hash: Uint8Array, row: number) => {
  const left = Array.from({ length: half }, (_, column) => (hash[row * half + column] ?? 0) % 7)
  return [...left, ...left.toReversed()]
}

const pathOf = (rows: number[][], isFilled: (value: number) => boolean) =>
  rows.flatMap((row, y) => row.map((value, x) => (isFilled(value) ? `M${x} ${y}h1v1h-1z` : ''))).join('')

/** A picture of coloured cells by which people tell addresses apart. One seed always gives the same one. */
export const drawBlockie = memoize(
  (seed: string): string => {
    const hash = sha256(new TextEncoder().encode(seed))
    const rows = Array.from({ length: cells }, (_, row) => rowOf(hash, row))
    const hue = toHue(hash[0])
    const figure = hue + toHue(hash[1]) / 6
    const svg = [
      `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${cells} ${cells}" shape-rendering="crispEdges">`,
      `<path fill="hsl(${hue} 34% 83%)" d="M0 0h${cells}v${cells}H0z"/>`,
      `<path fill="hsl(${figure} 36% 44%)" d="${pathOf(rows, (value) => value < 3)}"/>`,
      `<path fill="hsl(${hue + 180} 48% 64%)" d="${pathOf(rows, (value) => value === 3)}"/>`,
      '</svg>',
    ].join('')
    return ownDrawing(svg)
  },
  { max: 1000, key: (seed) => seed },
)
