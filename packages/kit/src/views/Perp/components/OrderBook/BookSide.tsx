import { memo, useState } from 'react'
import { readColorToken, Stack, YStack } from '@components/index'
import type { BookRow } from './buildBookRows'
import { ColorBlock, OrderBookPairRow, OrderBookVerticalRow, useTextColor } from './rows'

export const ROW_HEIGHT = 22

const depthColors = { bid: readColorToken('$bgSuccess'), ask: readColorToken('$bgCritical') }

type RowLook = { side: 'bid' | 'ask'; isNarrow: boolean; onPressPrice?: (price: string) => void }

/** Takes its figures one by one: only the rows whose own have changed are drawn again. */
const BookRowView = memo(({ side, isNarrow, onPressPrice, depth, ...item }: RowLook & BookRow) => {
  const { red, green, text } = useTextColor()
  const [isHovered, setIsHovered] = useState(false)
  const Row = isNarrow ? OrderBookPairRow : OrderBookVerticalRow
  return (
    <Stack
      height={ROW_HEIGHT}
      // By keyboard, the price is typed into its field.
      tabIndex={-1}
      onPress={onPressPrice && (() => onPressPrice(item.price))}
      onMouseEnter={() => setIsHovered(true)}
      onMouseLeave={() => setIsHovered(false)}
    >
      <ColorBlock color={depthColors[side]} width={`${depth}%`} right={0} />
      <Row item={item} priceColor={side === 'bid' ? green : red} sizeColor={text} isHovered={isHovered} />
    </Stack>
  )
})
BookRowView.displayName = 'BookRowView'

type BookSideProps = RowLook & { rows: readonly BookRow[]; count: number }

/** The best price lies towards the middle of the book. What is missing leaves its place free. */
export const BookSide = ({ rows, count, ...look }: BookSideProps) => (
  <YStack height={count * ROW_HEIGHT} flexDirection={look.side === 'bid' ? 'column' : 'column-reverse'}>
    {rows.map((row, at) => (
      <BookRowView key={at} {...row} {...look} />
    ))}
  </YStack>
)
