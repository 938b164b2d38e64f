/*
 * Checks how long text reaches the page: complete and in short spans, or, with a limit of lines,
 * as its beginning alone.
 */
import { render } from '@testing-library/react'
import { expect, test } from 'vitest'
import { SizableText } from './SizableText'

const draw = (text: React.ReactNode, numberOfLines?: number) =>
  render(<SizableText numberOfLines={numberOfLines}>{text}</SizableText>).container

test('a long text is drawn whole, in short pieces that end where a line or a word does', () => {
  const texts = [
    'x'.repeat(100_000),
    '😀'.repeat(3001),
    'To whom it may concern\n'.repeat(500),
    'a b '.repeat(999),
  ]
  for (const text of texts) {
    const container = draw(['Signed: ', text])
    expect(container.textContent).toBe(`Signed: ${text}`)
    // The short `Signed: ` stays a bare string, so the spans hold pieces of the long text only.
    const pieces = [...container.querySelectorAll('span')].map((piece) => piece.textContent)
    expect(Math.max(...pieces.map(({ length }) => length))).toBeLessThanOrEqual(1000)
    // The last piece is left out, as it holds whatever remains and may end anywhere.
    for (const piece of pieces.slice(0, -1)) expect(piece).toMatch(/^x+$|^(😀)+$|[\n ]$/u)
  }
  expect(draw('A short one').querySelector('span')).toBeNull()
})

// Each line allows for 1000 characters, so two lines keep 2 × 1000 of the 100,000.
test('where there is room for some lines only, no more is drawn than fits', () => {
  expect(draw('x'.repeat(100_000), 2).textContent).toHaveLength(2000)
})
