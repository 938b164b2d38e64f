/*
 * Tests the number fields as somebody uses them: signs typed one by one, text pasted, choices
 * pressed, notes read by a screen reader. The price tests draw the field in a small holder of its
 * state and look at what the field shows or reports. The others go through `TradingFormInput` and
 * `TpslInputWithDone` directly, with fake timers where notes wait for typing to rest, and with a
 * replaced platform flag where the iOS bar is needed.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { useState } from 'react'
import { afterEach, expect, it, vi } from 'vitest'
import { Keyboard } from '@components/index'
import { FullWindowOverlayContainer } from '@kit/provider/Container/FullWindowOverlayContainer'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { appLocale } from '@shared/locale/appLocale'
import { en } from '@shared/locale/en'
import type { LocaleCode } from '@shared/locale/LOCALES_OPTION'
import { toDecimal } from '@shared/numbers/toDecimal'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { PriceInput } from './PriceInput'
import { TradingFormInput } from './TradingFormInput'
import { TpslInputWithDone } from './TpslInputWithDone'

// Spies, timers and locale are shared by all tests here, so what one of them changed must be
// undone before the next.
afterEach(() => {
  vi.restoreAllMocks()
  vi.useRealTimers()
  appLocale.setLocale('en', en)
})

/**
 * Holds the price as a form would. The field gets its value from outside, so without this state a
 * typed sign wouldn't come back to it, and the next one couldn't be added.
 */
function Price({ szDecimals, onChange }: { szDecimals: number; onChange?: (price: string) => void }) {
  const [price, setPrice] = useState('')
  const change = (next: string) => {
    setPrice(next)
    onChange?.(next)
  }
  return <PriceInput value={price} onChange={change} szDecimals={szDecimals} />
}

/** The exchange takes two decimals of a price there. */
const ether = 4
/** One decimal. */
const bitcoin = 5
/**
 * Marks the rows in which the entry can't be settled without asking. The choices that must then be
 * offered follow it in the row.
 */
const asked = '?'

// Digits count as well as decimals: with 2 decimals in sizes, 0.0012 keeps all four of its
// decimals, but 1234.56 ends as 1234.5. Whole numbers may be longer, as 1,234,567 shows.
it.each<[locale: LocaleCode, szDecimals: number, typed: string, price: string, ...choices: string[]]>([
  ['en', 2, '1。5', '1.5'],
  ['en', 2, '2500,5', '2500.5'],
  ['en', 2, '0.0012', '0.0012'],
  ['en', 2, '1234.56', '1234.5'],
  ['en', 2, '05', '5'],
  ['en', ether, '1,900', '1900'],
  ['en', ether, '1,90', '1.90'],
  ['en', bitcoin, '95,000', '95000'],
  ['en', bitcoin, '9,500.55', '9500.5'],
  ['en', bitcoin, '1,234,567', '1234567'],
  ['hi-IN', bitcoin, '1,00,000', '100000'],
  // In place of a stop at 2,400, one at 2.40 would be none.
  ['de', ether, '2.400', asked, '2400', '2,4'],
  ['de', ether, '2,400', asked, '2400', '2,4'],
  ['de', 2, '1,234', asked, '1234', '1,2340'],
  ['en', ether, '2.400', asked, '2400', '2.4'],
  ['de', bitcoin, '95.000', asked, '95000', '95'],
  ['de', bitcoin, '9.500,5', '9500.5'],
  ['de', 2, '2.4', '2.4'],
  ['en', 2, '1.234', '1.234'],
  ['en', 2, '1,234', asked, '1234', '1.234'],
  // What the exchange doesn't take isn't swallowed, and can be left with a press.
  ['en', 6, '1.5', asked, '1'],
])('in "%s", with %s decimals in sizes, "%s" is %s', async (locale, szDecimals, typed, price, ...choices) => {
  const told = vi.fn()
  render(<Price szDecimals={szDecimals} onChange={told} />, { wrapper: ThemeProvider })
  const field = await screen.findByLabelText<HTMLInputElement>('Price')
  // Only the locale changes. The texts stay English, so labels are still found by their English
  // names.
  appLocale.setLocale(locale, en)
  // Each sign is added to what the field shows by then, not to what was typed so far, so a sign
  // that was refused stays out.
  for (const sign of typed) fireEvent.change(field, { target: { value: field.value + sign } })
  // Both sides of the comparison go through `toDecimal`, so that 1.90 and 1.9 count as the same
  // price.
  const readPrice = () => toDecimal(told.mock.lastCall?.[0]).toFixed()
  expect(readPrice()).toBe(toDecimal(price).toFixed())
  for (const choice of choices) {
    fireEvent.click(await screen.findByRole('button', { name: choice }, { timeout: 5000 }))
    // A choice is written in the way of the locale, so its comma becomes a point before it is
    // read: "2,4" must be reported as 2.4.
    expect([field.value, readPrice()]).toEqual([choice, toDecimal(choice.replace(',', '.')).toFixed()])
    // The press has settled the entry. Putting the whole text in again brings back the question
    // for the next choice.
    fireEvent.change(field, { target: { value: typed } })
  }
})

it('never orders at the price that stood there before one was pasted', async () => {
  render(<Price szDecimals={ether} />, { wrapper: ThemeProvider })
  const field = await screen.findByLabelText('Price')
  fireEvent.change(field, { target: { value: '95' } })
  // The old 95 must not stay behind when the new text can't be taken.
  fireEvent.change(field, { target: { value: '$95,000' } })
  // Without a number, an order would go out without its stop.
  expect(field).toHaveProperty('value', '0')
})

it('reads the unit and, once for each entry, what prices move all the time', async () => {
  vi.useFakeTimers()
  const draw = (value: string, hint: string, error?: string) => (
    <TradingFormInput label="Size" suffix="ETH" onChange={() => {}} {...{ value, hint, error }} />
  )
  const { rerender } = render(draw('1', '$100'), { wrapper: ThemeProvider })
  // Lets the first entry come to rest, so that its note of $100 is the one that was told.
  await act(() => vi.advanceTimersByTimeAsync(1000))
  const show = async (value: string, hint: string, error?: string) => {
    rerender(draw(value, hint, error))
    await act(() => vi.advanceTimersByTimeAsync(1000))
    const ids = screen.getByRole('textbox').getAttribute('aria-describedby')?.split(' ') ?? []
    const notes = ids.map((id) => document.getElementById(id))
    // The told note is an `aria-label` and has no text of its own, so the label is looked at
    // first. Ids without an element and empty notes drop out.
    const read = notes.map((note) => note?.getAttribute('aria-label') ?? note?.textContent).filter(Boolean)
    return [...read, screen.queryByText('Too much')?.getAttribute('aria-live')]
  }
  // Only the price moved, not the entry, so the note stays at $100. The next entry gets its own.
  expect(await show('1', '$101')).toEqual(['ETH', '$100', undefined])
  expect(await show('2', '$202')).toEqual(['ETH', '$202', undefined])
  expect(await show('2', '$204', 'Too much')).toEqual(['ETH', 'Too much', 'polite'])
  // The error goes and comes back while the entry stays at 2, so it is known already and isn't
  // announced again.
  await show('2', '$202')
  expect(await show('2', '$204', 'Too much')).toEqual(['ETH', 'Too much', 'off'])
  // Another entry in between makes the same error new once more.
  await show('1', '$102')
  expect(await show('2', '$204', 'Too much')).toEqual(['ETH', 'Too much', 'polite'])
})

it('closes the keyboard of an iPhone before it goes on', async () => {
  const calls: string[] = []
  vi.spyOn(Keyboard, 'dismiss').mockImplementation(() => void calls.push('dismiss'))
  // The bar is drawn through a portal, which is why the overlay container is rendered next to the
  // field.
  const field = <TpslInputWithDone accessoryViewId="bar" value="5" onDone={() => calls.push('done')} />
  render(
    <>
      <FullWindowOverlayContainer />
      {field}
    </>,
    { wrapper: ThemeProvider },
  )
  const input = await screen.findByDisplayValue('5')
  act(() => input.focus())
  expect(screen.queryByText('Done')).toBeNull()

  // An input that has the focus already fires no further focus event. It has to lose it first, so
  // that the next focus draws the field anew with the changed platform.
  act(() => input.blur())
  vi.spyOn(platformEnv, 'isNativeIOS', 'get').mockReturnValue(true)
  act(() => input.focus())
  fireEvent.click(await screen.findByText('Done'))
  // The order matters: the keyboard is closed first, then the caller goes on.
  expect(calls).toEqual(['dismiss', 'done'])
})
