import { act, fireEvent, render, screen } from '@testing-library/react'
import { useState } from 'react'
import { afterEach, expect, it, vi } from 'vitest'
import { Keyboard } from '@components/index'
import { FullWindowOverlayContainer } from '@kit/provider/Container/FullWindowOverlayContainer'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { PriceInput } from './PriceInput'
import { TradingFormInput } from './TradingFormInput'
import { TpslInputWithDone } from './TpslInputWithDone'

afterEach(() => {
  vi.restoreAllMocks()
  vi.useRealTimers()
})

function Price({ szDecimals }: { szDecimals: number }) {
  const [price, setPrice] = useState('')
  return <PriceInput value={price} onChange={setPrice} szDecimals={szDecimals} />
}

it.each([
  { szDecimals: 2, typed: '1。5', shown: '1.5' },
  { szDecimals: 2, typed: '2500,5', shown: '2500.5' },
  { szDecimals: 2, typed: '0.0012', shown: '0.0012' },
  { szDecimals: 2, typed: '1234.56', shown: '1234.5' },
  { szDecimals: 2, typed: '05', shown: '5' },
  { szDecimals: 6, typed: '1.5', shown: '1.' },
])(
  'of "$typed", with $szDecimals decimals in sizes, stays "$shown"',
  async ({ szDecimals, typed, shown }) => {
    render(<Price szDecimals={szDecimals} />, { wrapper: ThemeProvider })
    const field = await screen.findByLabelText('Price')
    fireEvent.change(field, { target: { value: typed } })
    expect(field).toHaveProperty('value', shown)
    expect(screen.queryByText('Mid')).toBeNull()
  },
)

it('never takes typed thousands for decimals', async () => {
  const type = (text: string) => {
    const field = screen.getByLabelText<HTMLInputElement>('Price')
    fireEvent.change(field, { target: { value: '' } })
    for (const sign of text) fireEvent.change(field, { target: { value: field.value + sign } })
    return field.value
  }
  const { rerender } = render(<Price szDecimals={4} />, { wrapper: ThemeProvider })
  await screen.findByLabelText('Price')
  // The exchange takes no 1.900 there.
  expect([type('1,900'), type('1,90'), type('1900,5')]).toEqual(['1900', '1,90', '1900.5'])

  // Nor a digit behind a sign that got lost for one before it: Bitcoin has no cents there.
  rerender(<Price szDecimals={5} />)
  expect(['95,000', '95000.5', '95000,5', '95,000.5'].map(type)).toEqual([
    '95000',
    '95000.',
    '95000.',
    '95000.',
  ])

  // What was there before isn't what was pasted. Without a number, an order would go out without its stop.
  for (const value of ['$95,000', '95.000']) {
    expect(type('95')).toBe('95')
    fireEvent.change(screen.getByLabelText('Price'), { target: { value } })
    expect(screen.getByLabelText('Price')).toHaveProperty('value', '0')
  }

  rerender(<Price szDecimals={2} />)
  expect(type('1,900')).toBe('1,900')
  fireEvent.click(screen.getByRole('button', { name: '1900' }))
  expect(screen.getByLabelText('Price')).toHaveProperty('value', '1900')
  expect(screen.queryByRole('button', { name: '1.900' })).toBeNull()
})

it('reads the unit and, once for each entry, what prices move all the time', async () => {
  vi.useFakeTimers()
  const draw = (value: string, hint: string, error?: string) => (
    <TradingFormInput label="Size" suffix="ETH" onChange={() => {}} {...{ value, hint, error }} />
  )
  const { rerender } = render(draw('1', '$100'), { wrapper: ThemeProvider })
  await act(() => vi.advanceTimersByTimeAsync(1000))
  const show = async (value: string, hint: string, error?: string) => {
    rerender(draw(value, hint, error))
    await act(() => vi.advanceTimersByTimeAsync(1000))
    const ids = screen.getByRole('textbox').getAttribute('aria-describedby')?.split(' ') ?? []
    const notes = ids.map((id) => document.getElementById(id))
    const read = notes.map((note) => note?.getAttribute('aria-label') ?? note?.textContent).filter(Boolean)
    return [...read, screen.queryByText('Too much')?.getAttribute('aria-live')]
  }
  expect(await show('1', '$101')).toEqual(['ETH', '$100', undefined])
  expect(await show('2', '$202')).toEqual(['ETH', '$202', undefined])
  expect(await show('2', '$204', 'Too much')).toEqual(['ETH', 'Too much', 'polite'])
  await show('2', '$202')
  expect(await show('2', '$204', 'Too much')).toEqual(['ETH', 'Too much', 'off'])
  await show('1', '$102')
  expect(await show('2', '$204', 'Too much')).toEqual(['ETH', 'Too much', 'polite'])
})

it('closes the keyboard of an iPhone before it goes on', async () => {
  const calls: string[] = []
  vi.spyOn(Keyboard, 'dismiss').mockImplementation(() => void calls.push('dismiss'))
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

  act(() => input.blur())
  vi.spyOn(platformEnv, 'isNativeIOS', 'get').mockReturnValue(true)
  act(() => input.focus())
  fireEvent.click(await screen.findByText('Done'))
  expect(calls).toEqual(['dismiss', 'done'])
})
