import type {
  L2BookEvent,
  UserNonFundingLedgerUpdatesEvent,
  WebData2Event,
} from '@nktkas/hyperliquid/api/subscription'
import {
  usePerpsActiveAccountAtom,
  usePerpsActiveAssetAtom,
  type PerpsUniverseItem,
} from '@background/states/atoms'
import { memoize } from '@shared/helpers/memoize'
import { EPerpsSizeInputMode } from '@shared/perps/sizes'
import { createJotaiContext } from '../../createJotaiContext'

const { Provider, useContextData, contextAtom, contextAtomComputed, contextAtomMethod } = createJotaiContext()
export {
  Provider as ProviderJotaiContextHyperliquid,
  useContextData as usePerpsContextData,
  contextAtomMethod,
}

export type PerpsPosition = WebData2Event['clearinghouseState']['assetPositions'][number]
export type PerpsOpenOrder = WebData2Event['openOrders'][number]
export type PerpsAssetCtx = WebData2Event['assetCtxs'][number]
export type PerpsLedgerUpdate = UserNonFundingLedgerUpdatesEvent['nonFundingLedgerUpdates'][number]

// The markets.

/** All that can be traded. */
export const { atom: perpsMarketsAtom, use: usePerpsMarketsAtom } = contextAtom<PerpsUniverseItem[]>([])
/** When the exchange was last asked for them. */
export const { atom: perpsMarketsRefreshedAtAtom } = contextAtom(0)

/** By coin. */
export const { atom: perpsAllMidsAtom, use: usePerpsAllMidsAtom } = contextAtom<{
  mids: Record<string, string | undefined>
}>({ mids: {} })
/** By asset id. */
export const { atom: perpsAllAssetCtxsAtom, use: usePerpsAllAssetCtxsAtom } = contextAtom<{
  assetCtxs: readonly (PerpsAssetCtx | undefined)[]
}>({ assetCtxs: [] })

// One for all who show the same market: they render only when its own figures change.
export const midOf = memoize(
  (coin: string) => contextAtomComputed((get) => get(perpsAllMidsAtom()).mids[coin]),
  { max: 1000 },
)
export const assetCtxOf = memoize(
  (assetId: number) => contextAtomComputed((get) => get(perpsAllAssetCtxsAtom()).assetCtxs[assetId]),
  { max: 1000 },
)
export const { use: useHasAssetCtxsAtom } = contextAtomComputed(
  (get) => get(perpsAllAssetCtxsAtom()).assetCtxs.length > 0,
)

const l2Book = contextAtom<L2BookEvent | undefined>(undefined)
export const l2BookAtom = l2Book.atom
/** Of the market that is shown; missing until its first message. */
export function useL2BookAtom(): [L2BookEvent | undefined] {
  const [book] = l2Book.use()
  const [{ coin }] = usePerpsActiveAssetAtom()
  return [book?.coin === coin ? book : undefined]
}

export type OrderBookTickOptions = { nSigFigs?: 2 | 3 | 4 | 5 | null; mantissa?: 2 | 5 | null }
/** By coin: how its order book is grouped. */
export const { atom: orderBookTickOptionsAtom, use: useOrderBookTickOptionsAtom } = contextAtom<
  Record<string, OrderBookTickOptions | undefined>
>({})

// The account. Each list says whose it is, and is shown for nobody else.

/** In lower case; missing until something is known. */
type Owned = { accountAddress?: string }

export type PerpsPositions = Owned & {
  /** The largest first. */
  activePositions: readonly PerpsPosition[]
}
export type PerpsOpenOrders = Owned & {
  openOrders: readonly PerpsOpenOrder[]
  openOrdersByCoin: Readonly<Record<string, readonly PerpsOpenOrder[] | undefined>>
}
export type PerpsLedgerUpdates = Owned & {
  /** The newest first. */
  updates: readonly PerpsLedgerUpdate[]
  isSubscribed: boolean
}

const noPositions: PerpsPositions = { activePositions: [] }
const noOpenOrders: PerpsOpenOrders = { openOrders: [], openOrdersByCoin: {} }
const noLedgerUpdates: PerpsLedgerUpdates = { updates: [], isSubscribed: false }

const positions = contextAtom(noPositions)
const openOrders = contextAtom(noOpenOrders)
const ledgerUpdates = contextAtom(noLedgerUpdates)
export const perpsActivePositionAtom = positions.atom
export const perpsActiveOpenOrdersAtom = openOrders.atom
export const perpsLedgerUpdatesAtom = ledgerUpdates.atom

/** After a change of account, what the exchange last told is still about the one before. */
function useOfActiveAccount<Value extends Owned>(value: Value, nothing: Value): [Value] {
  const [{ accountAddress }] = usePerpsActiveAccountAtom()
  return [accountAddress !== null && value.accountAddress === accountAddress ? value : nothing]
}
export const usePerpsActivePositionAtom = () => useOfActiveAccount(positions.use()[0], noPositions)
export const usePerpsActiveOpenOrdersAtom = () => useOfActiveAccount(openOrders.use()[0], noOpenOrders)
export const usePerpsLedgerUpdatesAtom = () => useOfActiveAccount(ledgerUpdates.use()[0], noLedgerUpdates)

const none: readonly PerpsOpenOrder[] = []
const openOrdersOf = memoize(
  (coin: string) => contextAtomComputed((get) => get(openOrders.atom()).openOrdersByCoin[coin] ?? none),
  { max: 1000 },
)
const { use: useOpenOrdersOwner } = contextAtomComputed((get) => get(openOrders.atom()).accountAddress)
/** Renders only when an order of that coin changes. */
export function usePerpsOpenOrdersByCoin(coin: string): readonly PerpsOpenOrder[] {
  const [orders] = openOrdersOf(coin).use()
  const [owner] = useOpenOrdersOwner()
  const [{ accountAddress }] = usePerpsActiveAccountAtom()
  return owner === accountAddress ? orders : none
}

// The order that is being written.

/** The asset itself, what it is worth, or what has to be put in for it. */
export type SizeInputUnit = 'token' | 'usd' | 'margin'

/** As it was typed. What it comes to is worked out for the side that is pressed. */
export type TradingForm = {
  type: 'market' | 'limit'
  price: string
  size: string
  sizeInputUnit: SizeInputUnit
  /** From 0 to 100. */
  sizePercent: number
  sizeInputMode: EPerpsSizeInputMode
  hasTpsl: boolean
  tpValue: string
  tpType: 'price' | 'percent'
  slValue: string
  slType: 'price' | 'percent'
}

/** What belongs to one market alone. */
export const emptyFigures = {
  price: '',
  size: '',
  sizePercent: 0,
  sizeInputMode: EPerpsSizeInputMode.MANUAL,
  tpValue: '',
  slValue: '',
}
export const emptyTradingForm: TradingForm = {
  type: 'market',
  sizeInputUnit: 'token',
  hasTpsl: false,
  tpType: 'price',
  slType: 'price',
  ...emptyFigures,
}
export const { atom: tradingFormAtom, use: useTradingFormAtom } = contextAtom(emptyTradingForm)

/** An order is on its way. */
export const { atom: tradingLoadingAtom, use: useTradingLoadingAtom } = contextAtom(false)
