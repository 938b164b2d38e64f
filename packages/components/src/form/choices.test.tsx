/*
 * Checks that Radio and SegmentControl offer one tab stop each: the chosen option, or the first
 * when value matches none.
 */
import { render, screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { Radio } from './Radio'
import { SegmentControl } from './SegmentControl'

const options = [
  { label: 'Slow', value: 'slow' },
  { label: 'Fast', value: 'fast' },
]

test.each([
  ['', 'Slow'],
  ['fast', 'Fast'],
])('with "%s" chosen the keyboard enters a group at %s', (value, entry) => {
  render(
    <>
      <Radio value={value} options={options} />
      <SegmentControl value={value} options={options} onChange={() => undefined} />
    </>,
  )
  // Radio's options precede the segments in the DOM, so the two entries stand for the two groups
  // in turn.
  const reached = screen.getAllByRole('radio').filter(({ tabIndex }) => tabIndex === 0)
  expect(reached.map(({ textContent }) => textContent)).toEqual([entry, entry])
})
