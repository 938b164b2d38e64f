import { act, fireEvent, render, screen } from '@testing-library/react'
import { useState } from 'react'
import { afterEach, expect, it, vi } from 'vitest'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { LimitRateInput } from '@kit/views/Swap/limit/LimitRateInput'
import { ETranslations } from '@shared/locale/ETranslations'
import { AmountInput } from './AmountInput'
import { findPaymentProblem } from './findPaymentProblem'

afterEach(() => void vi.useRealTimers())

const token = { selectedTokenSymbol: 'ETH' }

const readNamed = (role: string, attribute: 'aria-labelledby' | 'aria-describedby') =>
  (screen.getByRole(role).getAttribute(attribute) ?? '')
    .split(' ')
    .map((id) => document.getElementById(id)?.textContent)
    .filter(Boolean)

function Payment({ balance }: { balance?: string }) {
  const [amount, setAmount] = useState('')
  return (
    <AmountInput
      value={amount}
      onChange={setAmount}
      problem={findPaymentProblem({ amount, decimals: 18, balance })}
      tokenSelectorTriggerProps={token}
      valueProps={{ value: `$${Number(amount) * 2}` }}
    />
  )
}

it('tells what is wrong at the field, but not while one types or before the balance is known', async () => {
  vi.useFakeTimers()
  const { rerender } = render(<Payment />, { wrapper: ThemeProvider })
  await act(() => vi.advanceTimersByTimeAsync(2000))
  const read = () => [
    screen.getByRole('textbox').getAttribute('aria-invalid'),
    ...readNamed('textbox', 'aria-describedby'),
  ]
  const type = async (value: string, ms: number) => {
    fireEvent.change(screen.getByRole('textbox'), { target: { value } })
    await act(() => vi.advanceTimersByTimeAsync(ms))
  }
  const tooMuch = ETranslations.swap_page_button_insufficient_balance
  fireEvent.focus(screen.getByRole('textbox'))
  await type('5', 2000)
  expect(read()).toEqual(['false', 'ETH', '$10'])
  rerender(<Payment balance="10" />)
  await type('50', 500)
  await type('50.', 500)
  expect(read()).toEqual(['false', 'ETH'])
  await type('50.1', 1000)
  expect(read()).toEqual(['true', 'ETH', tooMuch])
  await type('50.12', 0)
  expect(read()).toEqual(['true', 'ETH', tooMuch])
  await type('5', 0)
  expect(read()).toEqual(['false', 'ETH'])
  await type('', 1000)
  expect(read()).toEqual(['false', 'ETH'])
})

it('says the currency of a typed value, and how much it is of the token', async () => {
  render(
    <>
      <span id="label">Amount</span>
      <AmountInput
        aria-labelledby="label"
        value="100"
        inputProps={{ currency: '$' }}
        tokenSelectorTriggerProps={token}
        valueProps={{ value: '0.04 ETH', onPress: vi.fn(), 'aria-label': 'Enter the amount in ETH' }}
        reversible
      />
    </>,
    { wrapper: ThemeProvider },
  )
  await screen.findByRole('textbox')
  expect(readNamed('textbox', 'aria-labelledby')).toEqual(['Amount', '$'])
  expect(readNamed('textbox', 'aria-describedby')).toEqual(['0.04 ETH'])
  expect(readNamed('button', 'aria-describedby')).toEqual(['0.04 ETH'])
})

it('says of what and in what a limit price is', async () => {
  const [fromTokenInfo, toTokenInfo] = ['WETH', 'DAI'].map((symbol) => createSwapToken({ symbol }))
  const change = { onChangeText: vi.fn(), onReverseChange: vi.fn() }
  render(
    <LimitRateInput {...{ fromTokenInfo, toTokenInfo }} {...change} inputRate="2500" reverse={false} />,
    {
      wrapper: ThemeProvider,
    },
  )
  await screen.findByRole('textbox')
  expect(readNamed('textbox', 'aria-describedby')).toEqual(['1 WETH = ', 'DAI'])
})
