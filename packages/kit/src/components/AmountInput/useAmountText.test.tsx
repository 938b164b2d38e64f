import { fireEvent, render, screen } from '@testing-library/react'
import { useState } from 'react'
import { expect, it, onTestFinished } from 'vitest'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { LimitRateInput } from '@kit/views/Swap/limit/LimitRateInput'
import { appLocale } from '@shared/locale/appLocale'
import { en } from '@shared/locale/en'
import { ETranslations } from '@shared/locale/ETranslations'
import { parseAmount } from '@shared/numbers/parseAmount'
import { ApproveEditor } from '../ApproveEditor/ApproveEditor'
import { AmountInput } from './AmountInput'
import { findAmountProblem } from './findAmountProblem'

function Field({ decimals, filledIn = '' }: { decimals: number; filledIn?: string }) {
  const [amount, setAmount] = useState(filledIn)
  return (
    <>
      <AmountInput value={amount} onChange={setAmount} decimals={decimals} />
      <output>{amount}</output>
    </>
  )
}

it.each([
  // Satoshis: they have thousands, but no decimals.
  { decimals: 0, text: '1,900', typed: '1900', pasted: '1900' },
  { decimals: 0, text: '1900.5', typed: '1900.', pasted: '1900.' },
  { decimals: 6, text: '1,900', typed: '1,900', pasted: '1,900' },
  { decimals: 6, text: '1 900,5', typed: '1900.5', pasted: '1900.5' },
  // What stood there before isn't meant any more.
  { decimals: 6, text: '0.5 ETH', typed: '0.5', pasted: '' },
  { decimals: 6, text: '1e3', typed: '13', pasted: '' },
])('takes "$text" with $decimals decimals for "$typed", or "$pasted" at once', async (row) => {
  render(<Field decimals={row.decimals} />, { wrapper: ThemeProvider })
  const field = await screen.findByRole<HTMLInputElement>('textbox')
  const enter = (value: string) => fireEvent.change(field, { target: { value } })
  for (const sign of row.text) enter(field.value + sign)
  expect(screen.getByRole('status').textContent).toBe(row.typed)
  enter('3')
  enter(row.text)
  expect(screen.getByRole('status').textContent).toBe(row.pasted)
})

it('asks a German what 1.000 is, takes it for nothing until then, and asks nobody about what was filled in', async () => {
  render(<Field decimals={3} filledIn="1.000" />, { wrapper: ThemeProvider })
  const field = await screen.findByRole<HTMLInputElement>('textbox')
  appLocale.setLocale('de', en)
  onTestFinished(() => appLocale.setLocale('en', en))
  const enter = (value: string) => {
    fireEvent.change(field, { target: { value } })
    return screen.getByRole('status').textContent ?? ''
  }
  expect(findAmountProblem(screen.getByRole('status').textContent ?? '')).toBeUndefined()
  const typed = enter('1.234')
  expect(() => parseAmount({ amount: typed, decimals: 3 })).toThrow()
  expect(findAmountProblem(typed)).toBe(ETranslations.send_amount_unclear)
  fireEvent.click(await screen.findByRole('button', { name: '1,234' }, { timeout: 5000 }))
  expect(screen.getByRole('status').textContent).toBe('1.234')
  expect(screen.queryByRole('button')).toBeNull()
})

it('draws a long balance short, and keeps all of it until something else is typed', async () => {
  const balance = '98.489985123456789012'
  render(<Field decimals={18} filledIn={balance} />, { wrapper: ThemeProvider })
  const field = await screen.findByRole<HTMLInputElement>('textbox')
  const readBoth = () => [field.value, screen.getByRole('status').textContent]
  fireEvent.focus(field)
  fireEvent.blur(field)
  expect(readBoth()).toEqual(['98.4899', balance])
  fireEvent.change(field, { target: { value: '98.4' } })
  expect(readBoth()).toEqual(['98.4', '98.4'])
})

it.each([
  [
    'a price',
    '0.0000152345',
    <LimitRateInput
      key=""
      inputRate="0.0000152345"
      reverse={false}
      onChangeText={() => {}}
      onReverseChange={() => {}}
    />,
  ],
  [
    'an approval',
    '999.99999999',
    <ApproveEditor
      key=""
      allowance="999.99999999"
      isUnlimited={false}
      tokenDecimals={18}
      tokenSymbol="DAI"
      onSubmit={() => {}}
    />,
  ],
])('draws all digits of %s, since those count', async (_name, text, field) => {
  render(field, { wrapper: ThemeProvider })
  expect((await screen.findByRole<HTMLInputElement>('textbox')).value).toBe(text)
})
