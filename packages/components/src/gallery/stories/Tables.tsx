/*
 * Renders a coin table that can be sorted and dragged, above a skeleton table built from the same
 * columns. Sorting and dragging both write to one state array, so whichever happened last decides
 * the order on display.
 */
import { useState } from 'react'
import { SizableText } from '../../primitives/SizableText'
import { Skeleton } from '../../primitives/Skeleton'
import { YStack } from '../../primitives/stacks'
import type { ETableSortType } from '../../table/ETableSortType'
import { Table } from '../../table/Table'
import type { TableColumn } from '../../table/TableColumn'

/**
 * Change may be null, so code that reads it has to allow for a missing number.
 */
type Coin = { symbol: string; name: string; price: number; change: number | null }

const coins: Coin[] = [
  { symbol: 'BTC', name: 'Bitcoin', price: 45_000, change: 2.5 },
  { symbol: 'ETH', name: 'Ethereum', price: 3000, change: -1.8 },
  { symbol: 'SOL', name: 'Solana', price: 140.5, change: null },
]

/**
 * The token column has flexGrow 1 to take up spare width. Price and 24h have no render function,
 * so their display is left to the table.
 */
const columns: TableColumn<Coin>[] = [
  {
    title: 'Token',
    dataIndex: 'symbol',
    columnWidth: 120,
    columnProps: { flexGrow: 1 },
    render: (_, { symbol, name }) => (
      <YStack>
        <SizableText size="$bodyLgMedium">{symbol}</SizableText>
        <SizableText size="$bodySm" color="$textSubdued">
          {name}
        </SizableText>
      </YStack>
    ),
    renderSkeleton: () => <Skeleton width={72} height="$4" />,
  },
  {
    title: 'Price',
    dataIndex: 'price',
    columnWidth: 90,
    align: 'right',
    renderSkeleton: () => <Skeleton width={48} height="$4" />,
  },
  { title: '24h', dataIndex: 'change', columnWidth: 70, align: 'right' },
]

/**
 * Values are compared as text with numeric collation, so one comparator serves names and prices:
 * ascending, 140.5 comes before 3000 and 3000 before 45000, where plain text order would put 45000
 * last only by chance. String also turns null into text, so localeCompare does not throw.
 */
const byField = (field: keyof Coin, order: ETableSortType) =>
  coins.toSorted((a, b) => {
    const way = String(a[field]).localeCompare(String(b[field]), undefined, { numeric: true })
    return order === 'asc' ? way : -way
  })

export default function TablesStory() {
  const [shown, setShown] = useState(coins)
  return (
    <YStack gap="$5">
      <Table
        scrollEnabled={false}
        draggable
        dataSource={shown}
        columns={columns}
        keyExtractor={({ symbol }) => symbol}
        rowProps={{ px: '$2' }}
        onRow={() => ({ onPress: () => undefined })}
        onHeaderRow={({ dataIndex }) => ({
          // Sorting starts from coins, so it discards any order made by dragging; an empty sort
          // order puts the original array back.
          onSortTypeChange: (order) => setShown(order ? byField(dataIndex, order) : coins),
        })}
        onDragEnd={({ data }) => setShown(data)}
      />
      <Table scrollEnabled={false} showSkeleton dataSource={[]} columns={columns} rowProps={{ px: '$2' }} />
    </YStack>
  )
}
