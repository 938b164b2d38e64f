/*
 * Checks how column widths are read from text and how TableList sorts, opens and unfolds its rows.
 * The table is rendered for real and driven by clicks, then read back from the DOM.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { getColumnFlexStyle, parseFlexShorthand } from './getColumnFlexStyle'
import { TableList } from './TableList'

// One number is a weight with basis 0, two add the shrink factor, and a third part is the basis.
// Extra spaces don't matter, and four parts yield no style.
it.each([
  ['2', { flexGrow: 2, flexShrink: 1, flexBasis: 0 }],
  ['auto', { flexBasis: 'auto' }],
  ['1.5', { flexBasis: '1.5' }],
  [' 1  200px ', { flexGrow: 1, flexShrink: 1, flexBasis: '200px' }],
  ['1 0', { flexGrow: 1, flexShrink: 0, flexBasis: 0 }],
  ['1 0 auto', { flexGrow: 1, flexShrink: 0, flexBasis: 'auto' }],
  ['1 1 1 1', {}],
])('reads %j as a width', (text, style) => {
  expect(parseFlexShorthand(text)).toEqual(style)
  expect(getColumnFlexStyle({ flex: text, align: 'center' })).toEqual({ alignItems: 'center', ...style })
})

/**
 * Out of order on purpose, so that unsorted, descending and ascending each give a different
 * sequence.
 */
const items = [
  { name: 'Second', rate: 2 },
  { name: 'Third', rate: 3 },
  { name: 'First', rate: 1 },
]
const columns = [
  { key: 'name', label: 'Name', render: ({ name }: (typeof items)[number]) => <b>{name}</b> },
  { key: 'rate', label: 'Rate', sortable: true, render: ({ rate }: (typeof items)[number]) => rate },
]
/**
 * Only the name column renders a b element, so this lists the rows in the order shown.
 */
const readNames = () => [...document.querySelectorAll('b')].map(({ textContent }) => textContent)

it('sorts by the pressed column, the highest first, and opens the row that was pressed', () => {
  const onPress = vi.fn()
  const list = { data: items, columns, keyExtractor: ({ name }: (typeof items)[number]) => name, onPress }
  render(<TableList {...list} compare={{ rate: (one, other) => one.rate - other.rate }} />)
  expect(readNames()).toEqual(['Second', 'Third', 'First'])
  const rate = screen.getByRole('button', { name: 'Rate' })
  fireEvent.click(rate)
  expect(readNames()).toEqual(['Third', 'Second', 'First'])
  fireEvent.click(rate)
  expect(readNames()).toEqual(['First', 'Second', 'Third'])
  fireEvent.click(screen.getByText('Second'))
  // The index is the place in the sorted list: Second is items[0] in the data but stands at 1
  // between First and Third.
  expect(onPress).toHaveBeenCalledWith(items[0], 1)
})

it('unfolds a row in place of opening it', () => {
  const onPress = vi.fn()
  const expandable = { renderExpandedContent: ({ name }: (typeof items)[number]) => <i>{`about ${name}`}</i> }
  const list = { data: items, columns, keyExtractor: ({ name }: (typeof items)[number]) => name, onPress }
  render(<TableList {...list} expandable={expandable} />)
  // Folded content stays in the DOM, so the test looks for an inert ancestor rather than for
  // missing text.
  const isFolded = () => screen.getByText('about First').closest('[inert]') !== null
  expect(isFolded()).toBe(true)
  fireEvent.click(screen.getByText('First'))
  expect(isFolded()).toBe(false)
  expect(onPress).not.toHaveBeenCalled()
})
