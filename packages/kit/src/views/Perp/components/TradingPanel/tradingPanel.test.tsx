/*
 * Drives the order buttons, their review dialog and the size field through the real atoms, with
 * the calls to the background replaced. Before each test there is a connected account with 100
 * available at 10x leverage and a price of 100; the tests then move the price, the connection or
 * the account's status and look at the screen and at the orders gathered in sent. The variable
 * outcome decides how an order ends. It outlives a test, so a test that orders sets it first.
 */
import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react'
import { BigNumber } from 'bignumber.js'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import {
  nothingOk,
  perpsActiveAccountAtom,
  perpsActiveAccountStatusInfoAtom,
  perpsActiveAccountSummaryAtom,
  perpsActiveAssetAtom,
  perpsActiveAssetCtxAtom,
  perpsActiveAssetDataAtom,
  perpsNetworkStatusAtom,
} from '@background/states/atoms'
import { FullWindowOverlayContainer } from '@kit/provider/Container/FullWindowOverlayContainer'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { useTradingFormAtom } from '@kit/states/jotai/contexts/perps'
import { KelvraAppError } from '@shared/errors'
import { formatAssetCtx } from '@shared/perps/assets'
import type { PerpsFailure } from '@shared/perps/failures'
import { PerpsProviderMirror } from '../../PerpsProviderMirror'
import { SizeInput } from './panels/PerpTradingForm/SizeInput'
import { TradingButtonGroup } from './TradingButtonGroup'

const accountAddress = '0xaa'
const asset = { coin: 'ETH', assetId: 3 }
const universe = { ...asset, name: 'ETH', szDecimals: 4, maxLeverage: 20, marginTableId: 1 }

/**
 * Mid and mark price move together, so it doesn't matter here which of them a figure is taken
 * from.
 */
const tellPrice = (price: string) =>
  act(() => perpsActiveAssetCtxAtom.set({ ...asset, ctx: formatAssetCtx({ midPx: price, markPx: price }) }))

const sent: unknown[] = []
let outcome: PerpsFailure['outcome'] | 'done' = 'done'

beforeEach(async () => {
  sent.length = 0
  // An order is noted before it may fail, so sent counts refused ones too. Calls other than these
  // two stay pending for ever, and no answer of theirs can disturb a test.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key, ...args) => {
    if (key === 'serviceHyperliquid.getFeeRates') return { taker: '0.001', maker: '0' }
    if (key !== 'serviceHyperliquidExchange.orderOpen') return new Promise(() => undefined)
    sent.push(args[0])
    if (outcome === 'done') return undefined
    throw new KelvraAppError({ message: outcome, data: { perpsFailure: { notice: outcome, outcome } } })
  })
  await perpsActiveAccountAtom.set((account) => ({ ...account, accountAddress }))
  await perpsActiveAssetAtom.set({ ...asset, universe })
  await perpsActiveAssetDataAtom.set({
    ...asset,
    accountAddress,
    leverage: { type: 'cross', value: 10 },
    maxTradeSzs: ['1', '1'],
    availableToTrade: ['100', '100'],
    markPx: '100',
  })
  const figures = { accountValue: '100', totalMarginUsed: '0', crossAccountValue: '100', totalNtlPos: '0' }
  const rest = {
    crossMaintenanceMarginUsed: '0',
    totalRawUsd: '100',
    withdrawable: '100',
    totalUnrealizedPnl: '0',
  }
  await perpsActiveAccountSummaryAtom.set({ accountAddress, ...figures, ...rest })
  await perpsNetworkStatusAtom.set({ connected: true, lastMessageAt: Date.now() })
  await tellPrice('100')
})
afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
})

/**
 * The first button takes the place of the form's fields: a size of 2 and a stop 10 percent away.
 * Its label shows the size that is in the form, which the test of the outcomes reads.
 */
function Panel() {
  const [form, setForm] = useTradingFormAtom()
  const fillIn = () => setForm({ ...form, size: '2', hasTpsl: true, slType: 'percent', slValue: '10' })
  return (
    <>
      <button onClick={fillIn}>fill in {form.size}</button>
      <TradingButtonGroup isMobile />
    </>
  )
}

/**
 * Takes the last match where several buttons have the name. findAllByRole rejects when there is
 * none, so the fallback only satisfies the types.
 */
const press = async (name: string | RegExp) =>
  fireEvent.click((await screen.findAllByRole('button', { name })).at(-1) ?? document.body)

/**
 * Ends with the review open and its button ready. For a short at 100, a stop 10 percent away lies
 * above the price, at $110.
 */
const openReview = async () => {
  render(
    <ThemeProvider>
      <FullWindowOverlayContainer />
      <PerpsProviderMirror>
        <Panel />
      </PerpsProviderMirror>
    </ThemeProvider>,
  )
  await press(/fill in/)
  await press(/^Short/)
  await screen.findByText('$110')
  // Taps too quick count for nothing.
  await waitFor(() =>
    expect(screen.getByRole('button', { name: 'Short' }).getAttribute('aria-disabled')).toBeNull(),
  )
}

it('sends the stop as it was pressed, at the price that was shown last, and not without a connection', async () => {
  outcome = 'done'
  await openReview()
  await tellPrice('105')
  // 105 less the slippage of 8 percent is 96.60.
  await screen.findByText('$96.60')
  const heard = { connected: true, lastMessageAt: Date.now() }
  // The second one is silent, as after a phone's sleep: it must not count from when somebody looks.
  for (const outage of [{ connected: false }, { connected: true, lastMessageAt: Date.now() - 20_000 }]) {
    // The second outage is 20 seconds old, beyond the 15 that useIsPriceLive allows, though it
    // says connected.
    await act(() => perpsNetworkStatusAtom.set(outage))
    await press('Waiting for the connection')
    expect(sent).toEqual([])
    await act(() => perpsNetworkStatusAtom.set(heard))
  }

  // The stop would go off at once.
  await tellPrice('111')
  // The stop keeps the 110 it had when the review was opened, and a price of 111 is past it. Taken
  // anew from 111 it would be 122.1 and raise no objection.
  await screen.findByText(/the stop-loss price must be above/)
  await press('Short')
  expect(sent).toEqual([])

  await tellPrice('105')
  await press('Short')
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull())
  // The price is the last one shown, yet the stop is still 110 and not 10 percent above 105, which
  // is 115.5.
  expect(sent).toEqual([
    {
      accountAddress,
      assetId: 3,
      isBuy: false,
      type: 'market',
      size: '2',
      price: '105',
      slippage: 0.08,
      slTriggerPx: '110',
    },
  ])
})

// Only a refused order leaves its size for another try. After the other two some of it may have
// been traded, and the same size again could order too much.
it.each([
  ['refused', '2'],
  ['partly', ''],
  ['unknown', ''],
] as const)('with the outcome "%s", "%s" stays in the form', async (result, size) => {
  outcome = result
  await openReview()
  await press('Short')
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull())
  // With an empty size the label still ends in a space, which toBe compares too.
  expect(screen.getByRole('button', { name: /fill in/ }).textContent).toBe(`fill in ${size}`)
  expect(sent).toHaveLength(1)
})

it('says what is wrong with a size only to who can order, and its worth to others', async () => {
  render(<SizeInput coin="ETH" szDecimals={4} price={new BigNumber(100)} leverage={10} isMobile />, {
    wrapper: ({ children }) => (
      <ThemeProvider>
        <PerpsProviderMirror>{children}</PerpsProviderMirror>
      </ThemeProvider>
    ),
  })
  // Sets the flags together, so that an account either lacks nothing or has steps left before it
  // can order.
  const letTrade = (isOk: boolean) => {
    const details = { ...nothingOk, activatedOk: isOk, agentOk: isOk, builderFeeOk: isOk }
    const rest = { referralCodeOk: isOk, internalRebateBoundOk: isOk }
    return act(() =>
      perpsActiveAccountStatusInfoAtom.set({ accountAddress, details: { ...details, ...rest } }),
    )
  }
  await letTrade(true)
  // 50 ETH at 100 are worth $5,000 and need $500 of margin at 10x, while 100 is available.
  fireEvent.change(await screen.findByRole('textbox'), { target: { value: '50' } })
  await screen.findByText('Not enough margin')
  await letTrade(false)
  await screen.findByText('$5,000.00')
  expect(screen.queryByText('Not enough margin')).toBeNull()
})
