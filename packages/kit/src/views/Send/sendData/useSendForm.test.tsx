/*
 * Runs the send form together with its amount actions while price and balance change under it. The
 * loader is mocked and the clock is fake, so each new answer arrives by polling. The steps build
 * on one another in a single form, so their order matters.
 */
import { act, renderHook } from '@testing-library/react'
import { useLayoutEffect } from 'react'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { toTokenAmount } from '../amounts/toTokenAmount'
import { loadSendDetails } from './loadSendDetails'
import { useAmountActions } from './useAmountActions'
import { useSendForm } from './useSendForm'

vi.mock('./loadSendDetails')

it('pays money at the price of now, or all that is there now, and keeps the last one while nobody tells it', async () => {
  vi.useFakeTimers()
  vi.spyOn(backgroundApiProxy, 'callBackground').mockResolvedValue(undefined)
  const token = { address: '', decimals: 6, isNative: true, name: 'Coin', symbol: 'COIN' }
  const info = { ...token, networkId: 'evm--1', logoURI: '', riskLevel: 0 }
  // The answer is replaced before the clock moves on by 15 seconds, so that the next poll already
  // gets it.
  const tellPrice = async (price: number, balance = 100) => {
    const tokenDetails = {
      info,
      price: String(price),
      price24h: 0,
      balanceParsed: `${balance}`,
      fiatValue: `${balance * price}`,
    }
    vi.mocked(loadSendDetails).mockResolvedValue({ tokenDetails, hasFrozenBalance: false })
    await act(() => vi.advanceTimersByTimeAsync(15_000))
  }
  await tellPrice(4)
  let typedNext = ''
  const { result } = renderHook(() => {
    // This layout effect is declared after those of useSendForm and so runs after them in the same
    // commit. What is typed here lands on top of a maximum that was just filled in.
    const send = useSendForm({ accountId: 'me', networkId: 'evm--1', token })
    // The user types in the moment in which another balance is there.
    useLayoutEffect(() => {
      if (typedNext) send.setAmount(typedNext)
      typedNext = ''
    })
    return { send, actions: useAmountActions(send) }
  })
  const read = () => {
    const { values, terms } = result.current.send
    return [values.amount, toTokenAmount({ ...terms, amount: values.amount })]
  }
  // 100 of money buys 25 coins at a price of 4, and 50 once the price is 2. The typed text stays
  // as it is.
  await act(async () => result.current.send.setTyping({ amount: '100', isFiat: true }))
  expect(read()).toEqual(['100', '25'])
  await tellPrice(2)
  expect(read()).toEqual(['100', '50'])
  vi.mocked(loadSendDetails).mockRejectedValue(new Error('Offline'))
  await act(() => vi.advanceTimersByTimeAsync(15_000))
  expect([...read(), result.current.send.hasFailed]).toEqual(['100', '50', false])

  // All 100 coins are worth 100 at a price of 1. Switched to coins, the amount no longer follows
  // the price, but still the balance, up to 120.
  act(() => result.current.actions.selectShare(100))
  await tellPrice(1)
  expect(read()).toEqual(['100', '100'])
  act(() => result.current.actions.toggleFiat())
  await tellPrice(4)
  expect(read()).toEqual(['100', '100'])
  await tellPrice(4, 120)
  expect(read()).toEqual(['120', '120'])

  typedNext = '0.1'
  await tellPrice(4, 130)
  expect(read()).toEqual(['0.1', '0.1'])

  // Worth less than can be typed, it isn't nothing.
  act(() => result.current.send.forgetFilledIn())
  // At a price of 4, 0.00001 coins are worth 0.00004.
  await act(async () => result.current.send.setTyping({ amount: '0.00001', isFiat: false }))
  act(() => result.current.actions.toggleFiat())
  expect(read()).toEqual(['0.00004', '0.00001'])

  // Back from its value comes the same amount.
  await tellPrice(72.04283)
  await act(async () => result.current.send.setTyping({ amount: '1.11', isFiat: false }))
  act(() => result.current.actions.toggleFiat())
  act(() => result.current.actions.toggleFiat())
  expect(read()).toEqual(['1.11', '1.11'])
})
