import { act, render } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { MovingRows } from './MovingRows'

const press = vi.fn<(key: string) => void>()

/** As a long list draws them, or by themselves. A confirmed payment changes its section. */
function List({ rows, isLong }: { rows: string[]; isLong: boolean }) {
  const keys = rows.map((row) => row.replace(/^.*-/, ''))
  return (
    <MovingRows keys={keys}>
      {rows.map((row, index) => (
        <div key={row} data-row={isLong ? index : undefined}>
          <button onClick={() => press(keys[index] ?? '')}>{keys[index]}</button>
        </div>
      ))}
    </MovingRows>
  )
}

beforeEach(() => {
  vi.useFakeTimers()
  // Each row is 60 high, and the top of the list may have been scrolled away.
  vi.spyOn(HTMLElement.prototype, 'getBoundingClientRect').mockImplementation(function (this: HTMLElement) {
    const row = this.closest('div')
    const rows = [...(row?.parentElement?.children ?? [])]
    return new DOMRect(0, (row ? rows.indexOf(row) : 0) * 60 - scrolled, 390, 60)
  })
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  press.mockClear()
  scrolled = 0
})
let scrolled = 0

test.each<
  [string, { from: string[]; to: string[]; isLong?: boolean; scrolledBy?: number; counting: string[] }]
>([
  ['a payment is confirmed', { from: ['new-a', 'b'], to: ['a', 'b'], counting: ['a', 'b'] }],
  ['one arrives above the others', { from: ['a', 'b'], to: ['c', 'a', 'b'], counting: [] }],
  [
    'one arrives above what is in sight',
    { from: ['a', 'b'], to: ['c', 'a', 'b'], scrolledBy: 60, counting: ['a', 'b'] },
  ],
  ['a site is disconnected', { from: ['a', 'b', 'c'], to: ['a', 'c'], isLong: false, counting: ['a'] }],
])('a press counts where the same row lay before: %s', (_case, change) => {
  const { from, to, isLong = true, scrolledBy = 0, counting } = change
  const { rerender, getAllByRole } = render(<List rows={from} isLong={isLong} />)
  act(() => vi.advanceTimersByTime(1000))
  const pressAll = () => {
    press.mockClear()
    for (const button of getAllByRole('button')) {
      button.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, detail: 1 }))
    }
    return press.mock.calls.flat()
  }
  rerender(<List rows={to} isLong={isLong} />)
  scrolled = scrolledBy
  expect(pressAll()).toEqual(counting)
  act(() => vi.advanceTimersByTime(2000))
  expect(pressAll()).toHaveLength(to.length)
})
