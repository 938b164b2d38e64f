/*
 * Draws one cell of a table, placing its content by alignment and adding a sort icon where one is
 * asked for. The icon stands before right-aligned content and after left-aligned content; a
 * centred cell has none. A plain string gets the small subdued text of a title, and anything else
 * is rendered as it comes.
 */
import type { StackProps } from '../primitives/createStack'
import { SizableText } from '../primitives/SizableText'
import { XStack } from '../primitives/stacks'
import type { ColumnAlign } from './TableColumn'
import { useSortIcon, type SortIconProps } from './useSortIcon'

type ColumnProps = StackProps & SortIconProps & { name: string; align?: ColumnAlign }

const places = { left: 'flex-start', right: 'flex-end', center: 'center' } as const

/** A cell, in the header or beneath it. */
export function Column(props: ColumnProps) {
  // What remains in `settings` is spread after the defaults and overrides them: the header passes
  // the role `columnheader` in place of `cell`.
  const { children, name, align = 'left', showSortIcon, order, disabledSorts, ...settings } = props
  const { renderSortIcon } = useSortIcon({ showSortIcon, order, disabledSorts, cursor: settings.cursor })
  return (
    <XStack
      role="cell"
      testID={`list-column-${name}`}
      alignItems="center"
      justifyContent={places[align]}
      userSelect="none"
      {...settings}
    >
      {align === 'right' && renderSortIcon()}
      {typeof children === 'string' ? (
        <SizableText size="$bodySmMedium" color="$textSubdued">
          {children}
        </SizableText>
      ) : (
        children
      )}
      {align === 'left' && renderSortIcon()}
    </XStack>
  )
}
