/*
 * Tests the perps stores from the outside: messages go in over the app event bus as the background
 * would send them, and a rendered hook shows what the screens would read. Calls to the background
 * are replaced, and those that close orders are kept for the tests to look at. The first two tests
 * choose an account, open the hook, wait for the markets and only then send messages. The active
 * account and the network status live in global atoms, so they outlast a single test.
 */
import type { UserNonFundingLedgerUpdatesEvent, WebData2Event } from '@nktkas/hyperliquid/api/subscription'
import { act, cleanup, renderHook, waitFor } from '@testing-library/react'
import type { ReactNode } from 'react'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { perpsActiveAccountAtom, perpsNetworkStatusAtom } from '@background/states/atoms'
import {
  useHyperliquidActions,
  usePerpsActiveOpenOrdersAtom,
  usePerpsActivePositionAtom,
  usePerpsLedgerUpdatesAtom,
  usePerpsMarketsAtom,
  useTradingFormAtom,
} from '@kit/states/jotai/contexts/perps'
import { JotaiContextRootProviders } from '@kit/states/jotai/JotaiContextRootProviders'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ESubscriptionType } from '@shared/types/perpsFeed'
import { PerpsProviderMirror } from './PerpsProviderMirror'

const { HyperliquidDataUpdate } = EAppEventBusNames
const [mine, other] = ['0xaa', '0xbb']

/** As it comes over the wire: what nobody reads is left out. */
const onWire = <Message,>(message: object): Message => JSON.parse(JSON.stringify(message))

/**
 * Short forms for a test's positions and orders. The sign of szi gives the side: '1' is a long and
 * '-2' a short.
 */
type Held = {
  positions?: [coin: string, szi: string, value: string][]
  orders?: [coin: string, oid: number][]
}

/**
 * Sends a whole account message. Each one states everything the account holds, so a list left out
 * means an empty list and not an unchanged one.
 */
const tellAccount = (user: string, { positions = [], orders = [] }: Held) =>
  appEventBus.emit(HyperliquidDataUpdate, {
    type: 'account',
    subType: ESubscriptionType.WEB_DATA2,
    data: onWire<WebData2Event>({
      user,
      assetCtxs: [],
      clearinghouseState: {
        assetPositions: positions.map(([coin, szi, positionValue]) => ({
          position: { coin, szi, positionValue },
        })),
      },
      openOrders: orders.map(([coin, oid]) => ({ coin, oid, sz: '1', limitPx: '2', triggerPx: '0.0' })),
    }),
  })

/**
 * Sends ledger entries, always for the first account. With isSnapshot unset, the JSON round trip
 * drops the key altogether.
 */
const tellLedger = (hashes: [hash: string, time: number, type?: string][], isSnapshot?: true) =>
  appEventBus.emit(HyperliquidDataUpdate, {
    type: 'account',
    subType: ESubscriptionType.USER_NON_FUNDING_LEDGER_UPDATES,
    data: onWire<UserNonFundingLedgerUpdatesEvent>({
      user: mine,
      isSnapshot,
      nonFundingLedgerUpdates: hashes.map(([hash, time, type = 'deposit']) => ({
        hash,
        time,
        delta: { type },
      })),
    }),
  })

/**
 * Changes only the address and keeps the account's other fields. Await it, so that the stores have
 * followed before the next step.
 */
const choose = (accountAddress: string) =>
  act(() => perpsActiveAccountAtom.set((account) => ({ ...account, accountAddress })))

/**
 * The arguments of each ordersClose call, without the key. The list is shared by the tests, so
 * beforeEach empties it.
 */
const sent: unknown[][] = []
/**
 * The assetId is the place in the list: ETH 0, GOLD 1, NEW 2. The closing test expects these
 * numbers in what is sent.
 */
const markets = ['ETH', 'GOLD', 'NEW'].map((name, assetId) => ({ name, assetId, szDecimals: 2 }))

beforeEach(() => {
  sent.length = 0
  // Other Hyperliquid calls, ordersClose among them, resolve to undefined, which counts as
  // success. Any other service gets a promise that never settles, so nothing from there can change
  // the chosen account in the middle of a test.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key, ...args) => {
    if (key === 'serviceHyperliquidExchange.ordersClose') sent.push(args)
    if (key === 'serviceHyperliquid.getTradingUniverse') return { universeItems: markets }
    // The home screen's account is chosen by the test.
    return key.startsWith('serviceHyperliquid') ? undefined : new Promise(() => undefined)
  })
})
afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
})

const open = () => {
  // Counted inside the hook's callback, so it grows by one with each render and shows whether
  // several messages were drawn together.
  let renders = 0
  const { result } = renderHook(
    () => {
      renders += 1
      return {
        positions: usePerpsActivePositionAtom()[0],
        orders: usePerpsActiveOpenOrdersAtom()[0],
        ledger: usePerpsLedgerUpdatesAtom()[0],
        markets: usePerpsMarketsAtom()[0],
        form: useTradingFormAtom(),
        actions: useHyperliquidActions().current,
      }
    },
    {
      wrapper: ({ children }: { children: ReactNode }) => (
        <>
          <JotaiContextRootProviders />
          <PerpsProviderMirror>{children}</PerpsProviderMirror>
        </>
      ),
    },
  )
  // Reads result.current at each call, so that waitFor sees the newest render and not the one at
  // opening.
  const coins = () => result.current.positions.activePositions.map(({ position }) => position.coin)
  return { result, coins, countRenders: () => renders }
}

it('shows each account its own lists, drawn once per frame', async () => {
  await choose(mine)
  const { result, coins, countRenders } = open()
  await waitFor(() => expect(result.current.markets).toHaveLength(3))

  const before = countRenders()
  // Three messages within one frame, of which the last counts. The address is written 0xAA while
  // 0xaa was chosen, so the match must not depend on case.
  for (const value of ['5', '6', '7']) {
    tellAccount('0xAA', {
      positions: [
        ['ETH', '1', value],
        ['GOLD', '-2', '30'],
        ['NEW', '0.0', '99'],
      ],
      orders: [
        ['ETH', 1],
        ['@1', 2],
        ['GOLD', 3],
      ],
    })
  }
  tellLedger([['a', 1]], true)
  tellLedger([
    ['a', 1],
    ['b', 2],
    ['c', 3, 'spotTransfer'],
  ])
  // Ordered by value, largest first: GOLD with 30 comes before ETH with 7. NEW has a size of 0.0
  // and is left out, though its value of 99 is the highest.
  await waitFor(() => expect(coins()).toEqual(['GOLD', 'ETH']))
  // Three account messages and two ledger messages together cost a single render.
  expect(countRenders()).toBe(before + 1)
  // Newest first. Entry a came twice and stands once, and c is left out because it is a
  // spotTransfer.
  expect(result.current.ledger.updates.map(({ hash }) => hash)).toEqual(['b', 'a'])

  // Kept to compare by identity. ETH's order comes again unchanged and must stay the same object,
  // while GOLD's order 3 gives way to 4 and needs a new one.
  const { ETH, GOLD } = result.current.orders.openOrdersByCoin
  tellAccount(mine, {
    positions: [['ETH', '1', '7']],
    orders: [
      ['ETH', 1],
      ['GOLD', 4],
    ],
  })
  await waitFor(() => expect(coins()).toEqual(['ETH']))
  expect(result.current.orders.openOrdersByCoin.ETH).toBe(ETH)
  expect(result.current.orders.openOrdersByCoin.GOLD).not.toBe(GOLD)

  // The lists must be empty as soon as the account changes, before the new one has sent anything.
  await choose(other)
  expect([coins(), result.current.orders.openOrders, result.current.ledger.updates]).toEqual([[], [], []])
  tellAccount(other, { positions: [['GOLD', '1', '1']] })
  await waitFor(() => expect(coins()).toEqual(['GOLD']))
  tellAccount(mine, { positions: [['ETH', '1', '7']] })
  tellLedger([['late', 9]])
  // That nothing happens can't be waited for with waitFor, which would pass at once. After one
  // frame, a late message that was wrongly taken in would have been drawn.
  await new Promise((resolve) => requestAnimationFrame(resolve))
  expect([coins(), result.current.ledger.updates]).toEqual([['GOLD'], []])
})

it('closes all positions of the account that was asked about, and tells which stay open', async () => {
  await choose(mine)
  await perpsNetworkStatusAtom.set({ connected: true })
  const { result, coins } = open()
  await waitFor(() => expect(result.current.markets).toHaveLength(3))
  // The values fall from 3 to 1, which fixes the order ETH, GOLD, NEW in the orders sent and in
  // the failure.
  tellAccount(mine, {
    positions: [
      ['ETH', '1.50', '3'],
      ['GOLD', '-2', '2'],
      ['NEW', '1', '1'],
    ],
  })
  // NEW gets no mid price, so no closing order can be priced for it.
  appEventBus.emit(HyperliquidDataUpdate, {
    type: 'market',
    subType: ESubscriptionType.ALL_MIDS,
    data: { mids: { ETH: '1234.567', GOLD: '0.5' } },
  })
  await waitFor(() => expect(coins()).toHaveLength(3))
  // Taken once and still used after the connection is lost, so the actions must read the state
  // when they are called.
  const { actions } = result.current

  // The address must be that of the active account; otherwise the call fails before anything is
  // sent.
  await expect(actions.closeAllPositions({ accountAddress: other })).rejects.toThrow()
  expect(sent).toEqual([])
  // A partial failure: ETH and GOLD go out in one call, and the error names only NEW.
  await expect(actions.closeAllPositions({ accountAddress: mine, type: 'limit' })).rejects.toMatchObject({
    info: { coins: 'NEW' },
  })
  // Size loses its sign and trailing zeros, so '1.50' becomes '1.5' and '-2' becomes '2'. The side
  // moves to isBuy, which is that of the position held: true for the long ETH, false for the short
  // GOLD. The price is cut to five significant digits and not rounded up: 1234.567 gives 1234.5.
  expect(sent).toEqual([
    [
      [
        { assetId: 0, isBuy: true, size: '1.5', limitPx: '1234.5' },
        { assetId: 1, isBuy: false, size: '2', limitPx: '0.5' },
      ],
      { accountAddress: mine },
    ],
  ])

  // Without a connection nothing is sent, so sent keeps its one entry and all three coins are
  // reported as still open.
  await perpsNetworkStatusAtom.set({ connected: false })
  await expect(actions.closeAllPositions({ accountAddress: mine })).rejects.toMatchObject({
    info: { coins: 'ETH, GOLD, and NEW' },
  })
  expect(sent).toHaveLength(1)
})

it('an order form that starts anew still takes sizes in the unit that was chosen', () => {
  const { result } = open()
  const [form, setForm] = result.current.form
  act(() => setForm({ ...form, size: '500', sizeInputUnit: 'usd' }))
  act(() => result.current.actions.resetTradingForm())
  // The size is back at its first value instead of '500', and the unit alone survives the reset.
  expect(result.current.form[0]).toEqual({ ...form, sizeInputUnit: 'usd' })
})
