/*
 * Draws one heading for each column and reports presses on those that sort. It holds no sort
 * state: sortKey and sortDirection come from the parent, and onSortChange sends back the wanted
 * pair. Widths come from getColumnFlexStyle, which the rows call too.
 */
import { Icon, SizableText, Stack, XStack, YStack } from '@components/index'
import { ListItem, type ListItemProps } from '@kit/components/ListItem/ListItem'
import { getColumnFlexStyle } from './getColumnFlexStyle'
import type { TableListColumn, TableListLayout } from './TableListColumn'

export type SortDirection = 'asc' | 'desc'

type TableListSort = {
  sortKey?: string
  sortDirection?: SortDirection
  onSortChange?: (key: string, direction: SortDirection) => void
}

type TableListHeaderProps<Item> = TableListLayout<Item> & TableListSort & { headerProps?: ListItemProps }

function ColumnHeading<Item>({ column, ...sort }: { column: TableListColumn<Item> } & TableListSort) {
  // Two keys meet here: ownKey is this column's, falling back to key, while the sortKey taken from
  // sort below is the one now in force.
  const { key, label, renderHeader, sortable, sortKey: ownKey = key } = column
  // A custom heading replaces everything that follows, including the press that sorts.
  if (renderHeader) return renderHeader()
  if (!label) return null
  const { sortKey, sortDirection, onSortChange } = sort
  const text = (
    <SizableText size="$bodySmMedium" color="$textSubdued">
      {label}
    </SizableText>
  )
  // Without a handler a sortable column stays plain text; TableList passes none when it has no
  // compare.
  if (!sortable || !onSortChange) return text
  const isSorted = sortKey === ownKey
  const isDescending = sortDirection === 'desc'
  // A press asks for descending unless this column is already sorted that way. So pressing Rate
  // repeatedly gives desc, asc, desc, and moving to another column starts with desc again.
  return (
    <XStack
      role="button"
      alignItems="center"
      gap="$0.5"
      hitSlop={14}
      borderRadius="$1"
      hoverStyle={{ opacity: 0.8 }}
      onPress={() => onSortChange(ownKey, isSorted && isDescending ? 'asc' : 'desc')}
    >
      {text}
      {isSorted && (
        <Icon
          name={isDescending ? 'ChevronDownSmallOutline' : 'ChevronTopSmallOutline'}
          size="$4"
          color="$iconSubdued"
        />
      )}
    </XStack>
  )
}

/**
 * The words that aria-sort expects for the two directions.
 */
const ariaSorts = { asc: 'ascending', desc: 'descending' } as const

/** The columns' headings. Those that sort begin with the highest. */
export function TableListHeader<Item>(props: TableListHeaderProps<Item>) {
  // What is left in sort are the three sorting props, passed on to each heading as they are.
  const { columns, rowGap = '$3', enableDrillIn, actions, expandable, headerProps, ...sort } = props
  return (
    <ListItem role="row" minHeight={36} gap={rowGap} {...headerProps}>
      {expandable && <Stack width="$6" flexShrink={0} />}
      {columns.map((column) => (
        <YStack
          key={column.key}
          role="columnheader"
          aria-sort={
            sort.sortDirection && sort.sortKey === (column.sortKey ?? column.key)
              ? ariaSorts[sort.sortDirection]
              : undefined
          }
          {...getColumnFlexStyle(column)}
        >
          <ColumnHeading column={column} {...sort} />
        </YStack>
      ))}
      {actions && (
        <Stack width={actions.width ?? 'auto'} flexShrink={0} alignItems={actions.align ?? 'flex-end'} />
      )}
      {enableDrillIn && <Stack flexGrow={1} flexBasis={0} />}
    </ListItem>
  )
}
