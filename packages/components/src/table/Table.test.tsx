/*
 * Renders whole tables and checks them from the outside: the cells' text, the orders told by
 * presses on the header, and what a long press on a draggable row leads to. The last test plays
 * the touch and pointer events of a finger by hand and moves the clock on between them.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { Table } from './Table'
import type { TableColumn } from './TableColumn'

type Coin = { name: string; price?: number }

const columns: TableColumn<Coin>[] = [
  { title: 'Name', dataIndex: 'name' },
  { title: 'Price', dataIndex: 'price', disabledSorts: ['desc'] },
]

afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

test('one column is sorted at a time, and only by the orders that it has', () => {
  const onSort = vi.fn()
  render(
    <Table
      dataSource={[{ name: 'A', price: 0 }, { name: 'B' }]}
      columns={columns}
      onHeaderRow={({ dataIndex }) => ({ onSortTypeChange: (order) => onSort(dataIndex, order) })}
    />,
  )
  // A price of 0 is a value and is shown; only the missing one becomes a dash.
  expect(screen.getAllByRole('cell').map((cell) => cell.textContent)).toEqual(['A', '0', 'B', '-'])

  const [name, price] = screen.getAllByRole('columnheader')
  // Price has no descending order, so it starts with ascending and then ends. Name begins again
  // with descending, because sorting by price made its earlier order void.
  for (const header of [name, name, price, price, name]) fireEvent.click(header)
  expect(onSort.mock.calls).toEqual([
    ['name', 'desc'],
    ['name', 'asc'],
    ['price', 'asc'],
    ['price', undefined],
    ['name', 'desc'],
  ])
})

test('a finger that rests on a row opens its menu, and one that carries the row elsewhere does not', () => {
  vi.useFakeTimers()
  // Rows take long presses only where the `md` flag is set, and the flags are read again on a
  // resize.
  window.innerWidth = 390
  fireEvent.resize(window)
  const onLongPress = vi.fn()
  render(<Table draggable dataSource={[{ name: 'A' }]} columns={columns} onRow={() => ({ onLongPress })} />)
  const cell = screen.getByText('A')
  const touch = (clientY: number) => ({ touches: [{ clientY }] })
  // The touch comes first, so that its position is known when the drag begins. The 500 ms are for
  // the long press itself, and the row's own wait of 650 ms starts after it.
  const hold = () => {
    fireEvent.touchStart(cell, touch(100))
    fireEvent.pointerDown(cell)
    act(() => void vi.advanceTimersByTime(500))
  }
  const letGo = () => {
    fireEvent.pointerUp(cell)
    fireEvent.touchEnd(cell)
    act(() => void vi.advanceTimersByTime(1000))
  }

  hold()
  // Moves the row by 60, which still counts when the wait ends after the finger was lifted.
  fireEvent.touchMove(cell, touch(160))
  letGo()
  expect(onLongPress).not.toHaveBeenCalled()
  hold()
  letGo()
  expect(onLongPress).toHaveBeenCalledTimes(1)
})
