import { fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { Table } from './Table'
import type { TableColumn } from './TableColumn'

type Coin = { name: string; price?: number }

const columns: TableColumn<Coin>[] = [
  { title: 'Name', dataIndex: 'name' },
  { title: 'Price', dataIndex: 'price', disabledSorts: ['desc'] },
]

test('one column is sorted at a time, and only by the orders that it has', () => {
  const onSort = vi.fn()
  render(
    <Table
      dataSource={[{ name: 'A', price: 0 }, { name: 'B' }]}
      columns={columns}
      onHeaderRow={({ dataIndex }) => ({ onSortTypeChange: (order) => onSort(dataIndex, order) })}
    />,
  )
  expect(screen.getAllByRole('cell').map((cell) => cell.textContent)).toEqual(['A', '0', 'B', '-'])

  const [name, price] = screen.getAllByRole('columnheader')
  for (const header of [name, name, price, price, name]) fireEvent.click(header)
  expect(onSort.mock.calls).toEqual([
    ['name', 'desc'],
    ['name', 'asc'],
    ['price', 'asc'],
    ['price', undefined],
    ['name', 'desc'],
  ])
})
