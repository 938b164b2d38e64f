/*
 * Renders the leading items that fill the rows at the window's present width and drops the rest.
 */
import type { ReactNode } from 'react'
import { Stack, useMedia, XStack, type StackProps } from '@components/index'

type CardGridProps<Item> = Omit<StackProps, 'children'> & {
  items: readonly Item[]
  /** On wide windows; phones always have two. */
  rows: 1 | 2
  keyOf: (item: Item, index: number) => string
  renderItem: (item: Item) => ReactNode
}

/** As many of the cards as fill the rows. */
export function CardGrid<Item>({ items, rows, keyOf, renderItem, ...props }: CardGridProps<Item>) {
  const { gtSm, gt2Md, gtXl } = useMedia()
  // Has to agree with the widths below: 7 cards of 14.2% or 6 of 16.6% just fit in a row.
  const widePerRow = gtXl ? 7 : 6
  // Two rows give 14 cards above Xl and 12 above 2Md. Below that `rows` is ignored: 10 cards above
  // Sm, else 8.
  const count = gt2Md ? widePerRow * rows : (gtSm ? 5 : 4) * 2
  return (
    <XStack flexWrap="wrap" rowGap="$2" {...props}>
      {items.slice(0, count).map((item, index) => (
        <Stack
          key={keyOf(item, index)}
          width="25%"
          $xs={{ width: '50%' }}
          $gtSm={{ width: '20%' }}
          $gt2Md={{ width: '16.6%' }}
          $gtXl={{ width: '14.2%' }}
        >
          {renderItem(item)}
        </Stack>
      ))}
    </XStack>
  )
}
