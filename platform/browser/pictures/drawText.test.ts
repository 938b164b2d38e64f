/*
 * Draws small SVG texts with the real engine and compares the result point by point. A helper
 * turns each drawing into a string with one letter per point, so that the expected pictures can be
 * read in the table of cases. The last tests feed in texts made to use up memory or time, and
 * check that these end in an error or within a limit.
 */
import { readFile } from 'node:fs/promises'
import { fileURLToPath } from 'node:url'
import { gzipSync } from 'node:zlib'
import { initWasm, Resvg } from '@resvg/resvg-wasm'
import { beforeAll, expect, it } from 'vitest'
import { drawText } from './drawText'
import { guardEngine } from './guardEngine'
import { prepareDrawing } from './prepareDrawing'

const engine = fileURLToPath(import.meta.resolve('@resvg/resvg-wasm/index_bg.wasm'))
const font = new URL('fonts/Geist-Regular.ttf', import.meta.url)
let fonts: Uint8Array[]
beforeAll(async () => {
  // The engine has to be set up before anything is drawn, and it is guarded here just as in the
  // worker.
  await initWasm(guardEngine(await readFile(engine), { hasPauses: true }))
  fonts = [await readFile(font)]
})

/**
 * Each drawing begins with a comment that contains a tag of the same name, so every case also
 * checks that the search for the root isn't misled by it.
 */
const svg = (inner: string, attributes = 'viewBox="0 0 8 8"') =>
  `<?xml version="1.0"?><!-- <svg> --><svg xmlns="http://www.w3.org/2000/svg" ${attributes}>${inner}</svg>`
const toAddress = (text: string) => `data:image/svg+xml;base64,${Buffer.from(text).toString('base64')}`
const box = (more: string) => `<path d="M0 0h8v8H0z" ${more}/>`
/** Red on the left, blue on the right. */
const halves =
  '<rect fill="red" width="50%" height="100%"/><rect fill="blue" x="50%" width="50%" height="100%"/>'

const place = { width: 4, height: 4, density: 1, isDark: false }

const colours: Record<string, string> = { ff0000: 'r', '0000ff': 'b', '008000': 'g', ffffff: 'w' }

/** A letter for each point, rows parted by blanks. */
const draw = (text: string, place = { width: 4, height: 4 }, isDark = false): string | undefined => {
  const drawn = drawText({ text, place: { ...place, density: 1, isDark } }, fonts)
  if (!drawn) return undefined
  const png = Buffer.from(drawn.src.split(',')[1], 'base64')
  // A PNG file begins with eight bytes of signature, then four of length and four of chunk name.
  // So the width stands at byte 16 and the height at byte 20, the highest byte first.
  const size = `width="${png.readUInt32BE(16)}" height="${png.readUInt32BE(20)}"`
  // The engine serves as the PNG decoder, too: the picture is placed in a drawing of exactly its
  // size, so that its points are neither scaled nor blended.
  const { pixels, width } = new Resvg(
    svg(`<image ${size} href="data:image/png;base64,${png.toString('base64')}"/>`, size),
  ).render()
  // Four bytes make a point. A fully transparent one becomes a dot, and a colour missing from the
  // table, such as a blend at an edge, a question mark.
  const points = Array.from({ length: pixels.length / 4 }, (_, at) => {
    const [red, green, blue, alpha] = pixels.subarray(at * 4, at * 4 + 4)
    const colour = Buffer.from([red, green, blue]).toString('hex')
    return alpha === 0 ? '.' : (colours[colour] ?? '?')
  }).join('')
  // Cuts the letters into rows: eight points of a picture four wide become two groups of four with
  // a blank between them.
  return points.match(new RegExp(`.{${width}}`, 'g'))?.join(' ')
}

/**
 * One page of a drawing that turns its pages: invisible by itself, and shown only by the first
 * value of its animation. With red and blue pages, the red one is expected.
 */
const turned = (colour: string) =>
  `<g opacity="0">${box(`fill="${colour}"`)}<animate attributeName="opacity" values="1;0"/></g>`
const photo = toAddress(svg(halves, 'width="8" height="8"'))
const html = (inner: string, more = '') =>
  `<foreignObject width="8" height="8" ${more}><div xmlns="http://www.w3.org/1999/xhtml">${inner}</div></foreignObject>`

// The place is 4 by 4 for all of these. A drawing of 40 by 20 has to cover it, so it becomes 8 by
// 4, which makes four rows of "rrrrbbbb". Undefined stands for a drawing with nothing to show, or
// with parts that can't be shown.
it.each([
  ['covers its place', svg(halves, 'width="40" height="20"'), 'rrrrbbbb '.repeat(4)],
  ['without a size has that of its box', svg(halves, 'viewBox="0 0 16 8"'), 'rrrrbbbb '.repeat(4)],
  ['without proportions has those of its place', svg(halves, ''), 'rrbb '.repeat(4)],
  [
    'is stretched if it wants to',
    svg(halves, 'width="100%" height="100%" viewBox="0 0 16 8" preserveAspectRatio="none"'),
    'rrbb '.repeat(4),
  ],
  ['has a width alone', svg(halves, "width='2em' viewBox='0 0 8 8'"), 'rrbb '.repeat(4)],
  ['has a colour behind it', svg('', 'viewBox="0 0 8 8" style="background:#00f"'), 'bbbb '.repeat(4)],
  [
    'has a photo behind it',
    svg('', `viewBox="0 0 8 8" style="background-image:url(${photo});background-size:contain"`),
    'rrbb '.repeat(4),
  ],
  ['has a photo in HTML', svg(html(`<img src="${photo}" />`)), 'rrbb '.repeat(4)],
  ['has other HTML', svg(box('fill="red"') + html('<p>Member</p>')), undefined],
  [
    'has the source of a program',
    svg(`<switch>${html('', 'requiredExtensions="http://a.test/"')}<g>${box('fill="red"')}</g></switch>`),
    'rrrr '.repeat(4),
  ],
  [
    'names its colours first',
    svg(`<style>svg{--a:red}path{fill:var(--a)}</style>${box('')}`),
    'rrrr '.repeat(4),
  ],
  [
    'names colours for wide screens, too',
    svg(box('style="fill:#f00;fill:color(display-p3 1 0 0);fill-opacity:1"')),
    'rrrr '.repeat(4),
  ],
  ['names its colours in new words', svg(box('fill="rgb(255 0 0 / 100%)"')), 'rrrr '.repeat(4)],
  [
    'is seen where another one is',
    svg(`<mask id="m" style="mask-type:alpha">${box('')}</mask>${box('fill="red" mask="url(#m)"')}`),
    'rrrr '.repeat(4),
  ],
  ['turns its own pages', svg(turned('red') + turned('blue')), 'rrrr '.repeat(4)],
  ['shows nothing', svg(box('fill="none"')), undefined],
  ['names a picture elsewhere', svg('<image width="8" height="8" href="https://a.test/a.png"/>'), undefined],
])('a drawing that %s', (_, text, expected) => {
  // Repeating a row leaves a blank at the end, which the drawn string doesn't have.
  expect(draw(text)).toBe(expected?.trim())
})

it('a drawing follows the theme', () => {
  const text = svg(
    `<style>path{fill:red}@media (prefers-color-scheme: dark){path{fill:blue}}@media print{path{fill:lime}}</style>${box('')}`,
  )
  // A single point is enough here. The rule for print must not apply in either theme: its lime
  // isn't in the table and would give a question mark.
  expect([false, true].map((isDark) => draw(text, { width: 1, height: 1 }, isDark))).toEqual(['r', 'b'])
})

it('texts have letters, however their font is named', () => {
  const write = (style: string) =>
    draw(svg(`<text y="8" style="${style}">I</text>`, 'viewBox="0 0 4 8"'), { width: 4, height: 8 })
  expect(write('font: bold 8px/1 serif')).toBe(write('font-size:8px;font-weight:bold'))
  // The comparison above would also hold if neither text had drawn anything, so at least one point
  // has to be visible.
  expect(write('font-size:8px')).toMatch(/[^. ]/)
})

it('a few kilobytes never take all memory', () => {
  // Put in everywhere, 100,000 letters times 10,000 uses would make a billion characters.
  const variable = svg(`<style>svg{--a:${'a'.repeat(100_000)}}</style>${'var(--a)'.repeat(10_000)}`)
  expect(() => prepareDrawing({ text: variable, place })).toThrow('too long')
  // Two hundred million blanks pack into a small file that the engine would have to unpack. Such
  // an error leaves the engine's memory in disorder, so tests that draw belong before this one.
  const bomb = gzipSync(svg(' '.repeat(200_000_000))).toString('base64')
  expect(() => draw(svg(`<image width="8" height="8" href="data:image/svg+xml;base64,${bomb}"/>`))).toThrow(
    WebAssembly.RuntimeError,
  )
})

it('parts that begin again and again and never end are searched once', () => {
  const beginnings = [
    '<!--',
    '@media',
    '--',
    '<mask ',
    '<foreignObject ',
    '<svg ',
    'svg{',
    'background:url(',
    'background:rgb(',
    'var(--a,',
    'font:',
  ]
  const start = performance.now()
  for (const beginning of beginnings) {
    // Each text has 300,000 characters: "<!--" comes 75,000 times. If every one of them were
    // searched to the end for its close, that would take some eleven billion steps.
    const text = beginning.repeat(300_000 / beginning.length)
    // The same text is tried as the whole drawing, in a style attribute and in a style sheet,
    // since each may be searched differently.
    for (const drawing of [text, svg('', `style="${text}"`), svg(`<style>${text}</style>`)]) {
      prepareDrawing({ text: drawing, place })
    }
  }
  // The limit covers all 33 drawings together, about 90 milliseconds for each.
  expect(performance.now() - start).toBeLessThan(3000)
})
