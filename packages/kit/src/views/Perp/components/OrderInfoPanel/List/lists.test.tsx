/*
 * Checks the column styles on their own, then the paged list as a user meets it. The second test
 * keeps one rendered list throughout and gives it ever shorter data, so each step starts from the
 * page that the step before has left.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { expect, it } from 'vitest'
import { appLocale } from '@shared/locale/appLocale'
import { calcCellAlign, getColumnStyle } from './columnLayout'
import { CommonTableListView } from './CommonTableListView'

it('columns without a width share what is left', () => {
  expect((['left', 'right', 'center'] as const).map(calcCellAlign)).toEqual([
    'flex-start',
    'flex-end',
    'center',
  ])
  // A width wins outright: `minWidth` and `flex` are dropped from the style.
  expect(getColumnStyle({ width: 80, minWidth: 20, flex: 2 })).toEqual({ width: 80 })
  // A width of 0 counts as none, and a `flex` of 0 becomes 1, so the column still gets its part of
  // the room.
  expect(getColumnStyle({ width: 0, minWidth: 20, flex: 0 })).toEqual({
    minWidth: 20,
    flexGrow: 1,
    flexBasis: 0,
  })
})

it('goes to the page that was typed, stays where there is none, and follows a list that gets shorter', () => {
  // Items are 1 to `length`, two to a page: 9 items make five pages.
  const listOf = (length: number) => (
    <RawIntlProvider value={appLocale.intl}>
      <CommonTableListView
        data={Array.from({ length }, (_, at) => at + 1)}
        keyOf={String}
        renderRow={(item) => <i>{item}</i>}
        columns={{}}
        isMobile
        isLoaded
        empty="nothing"
        pageSize={2}
      />
    </RawIntlProvider>
  )
  const { rerender } = render(listOf(9))
  const readRows = () => [...document.querySelectorAll('i')].map(({ textContent }) => textContent)
  const readPage = () => screen.getByRole<HTMLInputElement>('textbox').value
  // Changing the text alone goes nowhere; leaving the field is what submits it.
  const type = (text: string) => {
    fireEvent.change(screen.getByRole('textbox'), { target: { value: text } })
    fireEvent.blur(screen.getByRole('textbox'))
  }
  expect(readRows()).toEqual(['1', '2'])
  expect(screen.getByRole('button', { name: 'Previous page' }).getAttribute('aria-disabled')).toBe('true')
  // Only the leading digit counts, so this opens page 3 with items 5 and 6.
  type('3x')
  expect(readRows()).toEqual(['5', '6'])
  // Too low, past the fifth page, and no number at all: each puts the 3 back and leaves the rows
  // alone.
  for (const text of ['0', '6', 'x']) {
    type(text)
    expect([readPage(), readRows()]).toEqual(['3', ['5', '6']])
  }
  // Three items fill only two pages, so page 3 is pulled back to 2 and the field follows.
  rerender(listOf(3))
  expect([readPage(), readRows()]).toEqual(['2', ['3']])
  // One page needs no field, and with no items the text for an empty list stands alone.
  rerender(listOf(2))
  expect(screen.queryByRole('textbox')).toBeNull()
  rerender(listOf(0))
  expect(document.body.textContent).toBe('nothing')
})
