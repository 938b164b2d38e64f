/*
 * Renders one item as a row of cells, with an optional actions cell, chevron and panel beneath.
 * The row keeps no state of its own: isExpanded comes from the parent, and a press calls either
 * onToggleExpand or onPress. The header's defaults for gap and cell alignment are repeated here
 * and must change together with it.
 */
import { Icon, Stack, useMedia, YStack } from '@components/index'
import { ListItem, type ListItemProps } from '@kit/components/ListItem/ListItem'
import { getColumnFlexStyle } from './getColumnFlexStyle'
import type { TableListLayout } from './TableListColumn'

type TableListRowProps<Item> = TableListLayout<Item> & {
  item: Item
  index: number
  onPress?: (item: Item, index: number) => void
  listItemProps?: ListItemProps
  isExpanded?: boolean
  onToggleExpand?: () => void
}

/** One item. Where rows open a panel beneath them, a press does that and nothing else. */
export function TableListRow<Item>(props: TableListRowProps<Item>) {
  const { item, index, columns, onPress, rowGap = '$3', enableDrillIn, actions, ...others } = props
  const { listItemProps, expandable, isExpanded = false, onToggleExpand } = others
  const { gtSm } = useMedia()
  // Unfolding wins over onPress when both are given. With expandable but no onToggleExpand, the
  // press falls back to onPress; with neither, the row has no press handler.
  const press = expandable && onToggleExpand ? onToggleExpand : onPress && (() => onPress(item, index))
  // Runs for folded rows as well, on each render, so renderExpandedContent should be cheap.
  const expandedContent = expandable?.renderExpandedContent?.(item, index)

  // A row with actions doesn't get the button role, since a button shouldn't contain further
  // controls. listItemProps comes last and can override the role and the press. The panel stays
  // mounted so that it can animate, and inert keeps its content out of reach of focus and clicks
  // while folded. Open, it grows to at most 1000 high, and overflow cuts off the rest.
  return (
    <YStack>
      <ListItem
        role={press && !actions ? 'button' : undefined}
        aria-expanded={expandable && isExpanded}
        gap={rowGap}
        userSelect="none"
        onPress={press}
        {...listItemProps}
      >
        {columns.map((column) => (
          <YStack key={column.key} {...getColumnFlexStyle(column)}>
            {column.render(item, index)}
          </YStack>
        ))}
        {actions && gtSm && (
          <Stack width={actions.width ?? 'auto'} flexShrink={0} alignItems={actions.align ?? 'flex-end'}>
            {actions.render(item, index)}
          </Stack>
        )}
        {enableDrillIn && (
          <Stack flexGrow={1} flexBasis={0} alignItems="flex-end">
            <Icon name="ChevronRightSmallOutline" size="$5" color="$iconSubdued" />
          </Stack>
        )}
        {expandable && (
          <Stack
            width="$5"
            flexShrink={0}
            alignItems="center"
            animation="quick"
            transform={`rotate(${isExpanded ? 180 : 0}deg)`}
          >
            <Icon name="ChevronDownSmallOutline" size="$5" color="$iconSubdued" />
          </Stack>
        )}
      </ListItem>
      {expandable?.renderExpandedContent && (
        <Stack
          inert={!isExpanded}
          overflow="hidden"
          animation="quick"
          px={isExpanded ? '$5' : 0}
          py={isExpanded ? '$4' : 0}
          opacity={isExpanded ? 1 : 0}
          maxHeight={isExpanded ? 1000 : 0}
        >
          {expandedContent}
        </Stack>
      )}
    </YStack>
  )
}
