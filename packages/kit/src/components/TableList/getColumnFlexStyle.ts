/*
 * Turns a column's alignment, flex and width limits into one style object. A number is used as the
 * grow weight as it is, a string is parsed as shorthand first, and the limits are added last.
 */
import type { BoxSettings } from '@components/index'
import type { TableListColumn } from './TableListColumn'

type FlexStyle = Pick<BoxSettings, 'flexGrow' | 'flexShrink' | 'flexBasis'>

const isWhole = (token: string) => /^\d+$/.test(token)

/** Reads `flex` as CSS writes it, with whole numbers for weights. */
export function parseFlexShorthand(text: string): FlexStyle {
  const tokens = text.trim().split(/\s+/)
  const [first = '', second = '', third = ''] = tokens
  switch (tokens.length) {
    case 1:
      // '2' gives grow 2, shrink 1 and basis 0, while '120px' gives a basis alone.
      return isWhole(first) ? { flexGrow: Number(first), flexShrink: 1, flexBasis: 0 } : { flexBasis: first }
    case 2:
      // The second token decides: '2 3' is grow 2 and shrink 3, '2 120px' is grow 2 with a basis
      // of 120px.
      return isWhole(second)
        ? { flexGrow: Number(first), flexShrink: Number(second), flexBasis: 0 }
        : { flexGrow: Number(first), flexShrink: 1, flexBasis: second }
    case 3:
      return { flexGrow: Number(first), flexShrink: Number(second), flexBasis: third }
    default:
      return {}
  }
}

type Column = Pick<TableListColumn<unknown>, 'align' | 'flex' | 'minWidth' | 'maxWidth'>

export function getColumnFlexStyle({ align = 'flex-start', flex = 1, minWidth, maxWidth }: Column) {
  const style: BoxSettings = {
    alignItems: align,
    ...(typeof flex === 'number'
      ? { flexGrow: flex, flexShrink: 1, flexBasis: 0 }
      : parseFlexShorthand(flex)),
  }
  // Limits that aren't given add no key to the style.
  if (minWidth !== undefined) style.minWidth = minWidth
  if (maxWidth !== undefined) style.maxWidth = maxWidth
  return style
}
