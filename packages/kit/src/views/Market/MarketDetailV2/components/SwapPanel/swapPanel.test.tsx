/*
 * Tests the panel's logic without its full page: the order of payment tokens, the obstacles to a
 * trade, the offers and the approvals. Calls to the background are answered by a spy on
 * callBackground, which tells them apart by method name or amount where it matters. The
 * confirmation page is one mock shared by the whole file, so its earlier calls must be cleared
 * before they are counted.
 */
import { act, render, renderHook, waitFor } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { wrappedTokens } from '@shared/constants/swapTokens'
import type { SwapApprovingTransaction } from '@shared/types/swapApprovingTransaction'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { GoOnAfterReset } from './components/GoOnAfterReset'
import { findTradeObstacle } from './findTradeObstacle'
import { fetchSpeedSwapQuote } from './hooks/fetchSpeedSwapQuote'
import { useSpeedSwapFlow } from './hooks/useSpeedSwapFlow'
import { useSpeedSwapOffer } from './hooks/useSpeedSwapOffer'
import { listPaymentTokens } from './listPaymentTokens'

/**
 * Vitest moves vi.mock above the imports, so what its factory uses has to be hoisted with it.
 */
const confirm = vi.hoisted(() => vi.fn())
vi.mock('@kit/hooks/useSignatureConfirm', () => ({
  useSignatureConfirm: () => ({ navigationToTxConfirm: confirm }),
}))

const networkId = presetNetworksMap.eth.id
/**
 * An empty address makes the native coin, any other a plain token.
 */
const token = (symbol: string, contractAddress = `0x${symbol}`) =>
  createSwapToken({ networkId, symbol, contractAddress, isNative: contractAddress === '' })
const coin = token('ETH', '')
/**
 * Takes the address from the list of wrapped tokens, so that it is recognised as the coin's
 * counterpart.
 */
const wrapped = token('WETH', wrappedTokens.find((known) => known.networkId === networkId)?.address)
const [gold, dollar] = [token('GOLD'), token('USD')]

it('pays with the coin, and with the wrapped one last', () => {
  const list = (marketToken: typeof coin) =>
    listPaymentTokens([wrapped, dollar, gold, coin], marketToken).map(({ symbol }) => symbol)
  // GOLD itself drops out, ETH ranks 0, and WETH and USD both rank 1. The sort is stable, so these
  // two keep the order in which they were given.
  expect(list(gold)).toEqual(['ETH', 'WETH', 'USD'])
  // With the coin as the market's token, WETH ranks 2 and goes behind USD and GOLD. In the next
  // case ETH still comes first, because being native is checked before being a pair.
  expect(list(coin)).toEqual(['USD', 'GOLD', 'WETH'])
  expect(list(wrapped)).toEqual(['ETH', 'USD', 'GOLD'])
})

it('says what is missing before a trade', () => {
  // This one passes, with a balance that just covers the amount. The variants below change one
  // thing at a time, so an amount of 1.1 against a balance of 1 is too much.
  const own = {
    accountId: "hd-1--m/44'/60'/0'/0/0",
    amount: '1',
    decimals: 18,
    balance: '1',
    isOffline: false,
  }
  const watched = `watching--60--0x1`
  expect(
    [
      own,
      { ...own, accountId: undefined },
      { ...own, accountId: watched },
      { ...own, amount: '0.0' },
      { ...own, amount: '1,000.5' },
      { ...own, amount: '1.1' },
      { ...own, isOffline: true },
    ].map(findTradeObstacle),
  ).toEqual([
    undefined,
    ETranslations.swap_page_button_no_address,
    ETranslations.wallet_error_trade_with_watched_account,
    ETranslations.swap_page_button_enter_amount,
    ETranslations.swap_page_button_enter_amount,
    ETranslations.swap_page_button_insufficient_balance,
    ETranslations.feedback_you_are_offline,
  ])
})

it('offers nothing for an amount but what was asked for it, and wraps just what is typed', async () => {
  // Requests stay open here under the amount they asked for, so the test decides when they are
  // answered.
  const answers = new Map<string, (quotes: SwapQuoteResult[]) => void>()
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(
    (_name, asked) => new Promise((answer) => answers.set(String(Object(asked).fromTokenAmount), answer)),
  )
  // The offer can name another amount than the one asked for. What is received is the asked amount
  // with two zeros, so 2 gives 200.
  const answer = (amount: string, fromAmount = amount) =>
    act(async () =>
      answers.get(amount)?.([
        {
          info: { provider: 'harbour', providerName: '' },
          fromTokenInfo: coin,
          toTokenInfo: gold,
          fromAmount,
          toAmount: `${amount}00`,
        },
      ]),
    )
  const wish = {
    fromToken: coin,
    toToken: gold,
    slippage: 1,
    provider: 'harbour',
    spenderAddress: '0xrouter',
  }
  const { result, rerender } = renderHook(useSpeedSwapOffer, { initialProps: { ...wish, amount: '1' } })
  // The hook asks only after the typing pause, so the request has to be waited for.
  await waitFor(() => expect(answers.has('1')).toBe(true))
  rerender({ ...wish, amount: '2' })
  // The answer for 1 arrives when the field already says 2. Its key no longer fits, so the hook
  // goes on loading and shows no quote.
  await answer('1')
  expect(result.current).toMatchObject({ isLoading: true })
  expect(result.current.quote).toBeUndefined()
  await waitFor(() => expect(answers.has('2')).toBe(true))
  await answer('2')
  expect(result.current.quote?.toAmount).toBe('200')

  rerender({ ...wish, amount: '5' })
  await waitFor(() => expect(answers.has('5')).toBe(true))
  // Asked about 5, the provider answers for 50. The key fits, so loading ends, but the quote is
  // withheld because its amount differs from the field's.
  await answer('5', '50')
  expect(result.current).toMatchObject({ isLoading: false })
  expect(result.current.quote).toBeUndefined()

  rerender({ ...wish, toToken: wrapped, amount: '3' })
  // Wrapping is worked out during rendering, so the quote is there at once, with neither a pause
  // nor an answer from the background.
  expect(result.current.quote).toMatchObject({ isWrapped: true, fromAmount: '3', toAmount: '3' })
  rerender({ ...wish, toToken: wrapped, amount: '4' })
  expect(result.current.quote).toMatchObject({ fromAmount: '4' })
})

// Against an allowance of 10, a waiting 4 and the new 6 just fit, while 5 and 6 make 11 and have
// to wait. With an allowance of 0 the sale waits only if the offer itself wants no approval.
it.each([
  { waiting: '0', isWaiting: false },
  { waiting: '4', isWaiting: false },
  { waiting: '5', isWaiting: true },
  { waiting: '5', allowance: '0', isWaiting: true },
  // An approval is needed anyway, and nothing changes what it costs.
  { waiting: '5', allowance: '0', needsApproval: true, isWaiting: false },
])('lets a sale of 6 wait for one that uses up its approval: %o', async (state) => {
  const { waiting, allowance = '10', needsApproval, isWaiting } = state
  const quote = {
    info: { provider: 'harbour', providerName: '' },
    fromTokenInfo: gold,
    toTokenInfo: coin,
    ...(needsApproval && { allowanceResult: { allowanceTarget: '0xrouter', amount: '6' } }),
  }
  // Keyed by the last part of the call's name, so serviceSwap.fetchQuotes finds fetchQuotes.
  const answers: Record<string, (asked: { amount: string }) => unknown> = {
    fetchWaitingSpends: () => ({ [gold.contractAddress]: waiting }),
    fetchQuotes: () => [quote],
    fetchApproveAllowance: ({ amount }) => ({ isApproved: Number(amount) <= Number(allowance), allowance }),
  }
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name, asked) =>
    answers[name.split('.').at(-1) ?? '']?.(Object(asked)),
  )
  const sale = { fromToken: gold, toToken: coin, amount: '6', slippage: 1, provider: 'harbour' }
  const account = { id: 'own', address: '0xme' }
  const found = await fetchSpeedSwapQuote({ ...sale, account, spenderAddress: '0xrouter' })
  // The quote comes back equal even where it needs an approval, since it already names the same
  // spender and the amount of 6.
  expect(found).toEqual({ quote, isWaiting })
})

it('takes no order to sign for an offer, which would be approved untried', async () => {
  const offer = {
    info: { provider: 'harbour', providerName: '' },
    fromTokenInfo: gold,
    toTokenInfo: coin,
    allowanceResult: { allowanceTarget: '0xthief', amount: '7' },
  }
  const toSign = { ...offer, swapShouldSignedData: { domain: {}, message: {} } }
  let offers: unknown[] = [toSign]
  // One answer for every call is enough: without an account, neither waiting spends nor the
  // allowance are asked for.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async () => offers)
  const sale = { fromToken: gold, toToken: coin, amount: '6', slippage: 1, provider: 'harbour' }
  const fetch = async () => (await fetchSpeedSwapQuote({ ...sale, spenderAddress: '0xrouter' })).quote
  expect(await fetch()).toBeUndefined()
  offers = [toSign, offer]
  // The spender and the amount of 7 that the offer named are replaced by the configured router and
  // the 6 that are sold.
  expect(await fetch()).toEqual({ ...offer, allowanceResult: { allowanceTarget: '0xrouter', amount: '6' } })
})

// In built are the answers to successive attempts at building the sale, one for each approval. In
// amounts are the approvals whose page should open: 0 takes the old one back, 6 is the new one.
it.each([
  {
    what: 'with what speaks against the sale, also once an old one is taken back',
    built: [{}, {}],
    amounts: ['0', '6'],
  },
  { what: 'not at all while the sale can’t be tried out', built: [undefined], amounts: [] },
  { what: 'for the old one only, where the price moves meanwhile', built: [{}, undefined], amounts: ['0'] },
])('opens the page of an approval $what', async ({ built, amounts }) => {
  // A copy, because the answers are taken out one by one.
  const sales = [...built]
  const warnings = ['Receive: 0 ETH instead of 1 ETH']
  // Nothing is listed for findWaitingApproval, so it yields undefined and the flow doesn't take
  // the approval for one already sent.
  const answers: Record<string, () => unknown> = {
    fetchBuildSpeedSwapTx: () => sales.shift(),
    checkBuiltSwap: () => ({ warnings }),
  }
  // Keeps the last record that the flow stored. It stays undefined when the first build fails, and
  // then no reset is announced below.
  let approvedSwapInfo: SwapApprovingTransaction | undefined
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name, asked) => {
    if (name === 'serviceSwap.setSpeedSwapApprovingTransaction') {
      approvedSwapInfo = asked as SwapApprovingTransaction
    }
    return answers[name.split('.').at(-1) ?? '']?.()
  })
  confirm.mockClear()
  const account = { id: 'own', address: '0xme' }
  const renewOffer = vi.fn(async () => undefined)
  const terms = { networkId, account, slippage: 1, disableMev: false, renewOffer }
  const { result } = renderHook(() => useSpeedSwapFlow(terms))
  const info = { provider: 'harbour', providerName: '' }
  const allowanceResult = { allowanceTarget: '0xrouter', amount: '6', shouldResetApprove: true }
  const quote = { info, fromTokenInfo: gold, toTokenInfo: coin, fromAmount: '6', allowanceResult }
  await act(() => result.current.approve(quote))
  // Listens for the reset event, upon which the same approve is called for the second approval.
  render(<GoOnAfterReset approve={result.current.approve} />)
  await act(async () => {
    if (approvedSwapInfo) appEventBus.emit(EAppEventBusNames.SwapSpeedApprovingReset, { approvedSwapInfo })
  })
  await waitFor(() => expect(result.current.isOpening).toBe(false))
  const shown = confirm.mock.calls.map(([{ approvesInfo, warnings: shownWarnings }]) => {
    const [{ amount, spender }] = approvesInfo
    return [amount, spender, shownWarnings]
  })
  // Where both pages open, 2 builds less 2 pages leave no renewal. In the other cases one build
  // fails, and the offer is renewed once.
  expect(shown).toEqual(amounts.map((amount) => [amount, '0xrouter', warnings]))
  // The same offer would be refused again.
  expect(renewOffer).toHaveBeenCalledTimes(built.length - amounts.length)
})
