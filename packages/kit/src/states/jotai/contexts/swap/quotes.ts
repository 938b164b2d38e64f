import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import {
  ESwapFetchCancelCause,
  ESwapQuoteKind,
  ESwapSlippageSegmentKey,
  ESwapTabSwitchType,
} from '@shared/enums/swap'
import type { SwapQuoteEvent } from '@shared/eventBus/SwapQuoteEvent'
import { generateUUID } from '@shared/helpers/generateUUID'
import { runAfter } from '@shared/helpers/timingHelpers'
import { contextStoreDataAtom } from '../../jotaiContextStore'
import { readCause } from './readCause'
import {
  swapFromTokenAmountAtom,
  swapLimitExpirationTimeAtom,
  swapLimitPartiallyFillAtom,
  swapLimitPriceUseRateAtom,
  swapQuoteActionLockAtom,
  swapQuoteErrorAtom,
  swapQuoteEventTotalCountAtom,
  swapQuoteFetchingAtom,
  swapQuoteIntervalCountAtom,
  swapQuoteListAtom,
  swapQuoteRequestAtom,
  swapQuoteTimerAtom,
  swapSelectFromTokenAtom,
  swapSelectToTokenAtom,
  swapShouldRefreshQuoteAtom,
  swapSilenceQuoteLoading,
  swapToTokenAmountAtom,
  swapTypeSwitchAtom,
  type SwapAmount,
} from './atoms'

/** Prices move: so often offers are asked for anew, and after so many times only when the user wants it. */
const refreshIntervalMs = 15_000
const mostRefreshes = 5

type SlippageItem = { key: ESwapSlippageSegmentKey; value: number }

export type QuoteInputs = {
  slippageItem: SlippageItem
  address?: string
  accountId?: string
  blockNumber?: number
  keepIntervalCount?: boolean
  kind?: ESwapQuoteKind
  /** The amount that is there decides about the kind. */
  requote?: boolean
  /** Leaves the offers that are shown until the new ones are there. */
  isSilent?: boolean
  receivingAddress?: string
}

const isAboveZero = (text: string) => Number(text) > 0

export function cleanQuoteInterval(get: Getter, set: Setter): void {
  get(swapQuoteTimerAtom())?.()
  set(swapQuoteTimerAtom(), undefined)
}

/** What still arrives belongs to nobody. */
export function closeQuoteEvent(_get: Getter, set: Setter): void {
  set(swapQuoteRequestAtom(), undefined)
}

const releaseLock = (set: Setter) =>
  set(swapQuoteActionLockAtom(), (lock) => ({ ...lock, actionLock: false }))

/** What the server is asked, from what the form holds now. */
function buildRequest(get: Getter, inputs: QuoteInputs) {
  const {
    slippageItem,
    address,
    accountId,
    blockNumber,
    receivingAddress,
    kind = ESwapQuoteKind.SELL,
  } = inputs
  const fromToken = get(swapSelectFromTokenAtom())
  const toToken = get(swapSelectToTokenAtom())
  if (!fromToken || !toToken) return undefined
  const type = get(swapTypeSwitchAtom())
  return {
    form: get(contextStoreDataAtom)?.storeName,
    fromToken,
    toToken,
    fromTokenAmount: get(swapFromTokenAmountAtom()).value,
    toTokenAmount: get(swapToTokenAmountAtom()).value,
    userAddress: address,
    slippagePercentage: slippageItem.value,
    autoSlippage: slippageItem.key === ESwapSlippageSegmentKey.AUTO,
    blockNumber,
    accountId,
    kind,
    protocol: type,
    receivingAddress,
    userMarketPriceRate: get(swapLimitPriceUseRateAtom()).rate,
    ...(type === ESwapTabSwitchType.LIMIT && {
      expirationTime: Number(get(swapLimitExpirationTimeAtom()).value),
      limitPartiallyFillable: get(swapLimitPartiallyFillAtom()).value === 'true',
    }),
  }
}

/** Stops where the quotes have aged: then only the user has them asked for. */
function isAged(get: Getter, set: Setter): boolean {
  if (!get(swapShouldRefreshQuoteAtom())) return false
  cleanQuoteInterval(get, set)
  releaseLock(set)
  return true
}

/** Asks for offers, which arrive one after the other as events. */
export async function runQuoteEvent(get: Getter, set: Setter, inputs: QuoteInputs): Promise<void> {
  if (isAged(get, set)) return
  const eventId = generateUUID()
  set(swapQuoteRequestAtom(), { eventId, inputs })
  set(swapQuoteFetchingAtom(), true)
  set(swapQuoteErrorAtom(), undefined)
  try {
    await backgroundApiProxy.serviceSwap.closeApproving()
    const request = get(swapQuoteRequestAtom())?.eventId === eventId && buildRequest(get, inputs)
    if (request) await backgroundApiProxy.serviceSwap.fetchQuotesEvents({ ...request, eventId })
  } catch (error) {
    quoteEventHandler(get, set, { eventId, type: 'end', errorMessage: String(error) })
  }
}

/** Asks for offers in one go. */
export async function runQuote(
  get: Getter,
  set: Setter,
  { isSilent = false, ...inputs }: QuoteInputs,
): Promise<void> {
  if (isAged(get, set)) return
  const eventId = generateUUID()
  const isCurrent = () => get(swapQuoteRequestAtom())?.eventId === eventId
  const loading = isSilent ? swapSilenceQuoteLoading : swapQuoteFetchingAtom
  set(swapQuoteRequestAtom(), { eventId, inputs })
  set(loading(), true)
  let isReplaced = false
  try {
    await backgroundApiProxy.serviceSwap.closeApproving()
    const request = isCurrent() && buildRequest(get, inputs)
    const quotes = request ? await backgroundApiProxy.serviceSwap.fetchQuotes(request) : []
    // Whatever was typed meanwhile has a request of its own.
    if (!isCurrent()) return
    set(
      swapQuoteListAtom(),
      quotes.map((quote) => ({ ...quote, eventId })),
    )
    set(swapQuoteEventTotalCountAtom(), { count: quotes.length, eventId })
    set(swapQuoteErrorAtom(), undefined)
  } catch (error) {
    isReplaced = readCause(error) === ESwapFetchCancelCause.SWAP_QUOTE_CANCEL
    // Otherwise a lost connection would read as if nobody offered anything any more.
    if (!isReplaced && isCurrent()) set(swapQuoteErrorAtom(), String(error))
  } finally {
    if (isSilent || !isReplaced) set(loading(), false)
    if (isCurrent()) {
      releaseLock(set)
      planRefresh(get, set)
    }
  }
}

/** Offers age: they are asked for anew a few times, then the form says so. */
function planRefresh(get: Getter, set: Setter): void {
  cleanQuoteInterval(get, set)
  const inputs = get(swapQuoteRequestAtom())?.inputs
  if (!inputs) return
  const refresh = () => {
    const count = get(swapQuoteIntervalCountAtom()) + 1
    set(swapQuoteIntervalCountAtom(), count)
    if (count > mostRefreshes) set(swapShouldRefreshQuoteAtom(), true)
    else void runQuote(get, set, { ...inputs, blockNumber: undefined, isSilent: true })
  }
  const endTimer = runAfter(refreshIntervalMs, refresh)
  set(swapQuoteTimerAtom(), () => endTimer)
}

/** Takes the offers of the form's own request; those of an older one, or of another form, aren't for it. */
export function quoteEventHandler(get: Getter, set: Setter, event: SwapQuoteEvent): boolean {
  const { eventId } = event
  if (get(swapQuoteRequestAtom())?.eventId !== eventId) return false
  if (event.type === 'count') {
    set(swapQuoteEventTotalCountAtom(), { count: event.count, eventId })
    return true
  }
  const known = get(swapQuoteListAtom()).filter((quote) => quote.eventId === eventId)
  if (event.type === 'quotes') {
    const quotes = event.quotes.map((quote) => ({ ...quote, eventId }))
    set(swapQuoteListAtom(), [...known, ...quotes])
    return true
  }
  set(swapQuoteListAtom(), known)
  set(swapQuoteErrorAtom(), event.errorMessage)
  set(swapQuoteFetchingAtom(), false)
  releaseLock(set)
  planRefresh(get, set)
  return true
}

function chooseKind({ kind = ESwapQuoteKind.SELL, requote }: QuoteInputs, from: SwapAmount, to: SwapAmount) {
  const [hasFrom, hasTo] = [isAboveZero(from.value), isAboveZero(to.value)]
  // With both, one was filled in from the other.
  const isEqual = hasFrom === hasTo && from.isInput === to.isInput
  if (!requote || isEqual || !(hasFrom || hasTo)) return kind
  const isSell = hasFrom && (!hasTo || from.isInput)
  return isSell ? ESwapQuoteKind.SELL : ESwapQuoteKind.BUY
}

/** Without tokens or an amount there is nothing to ask for, and nothing left to show. */
function clearQuotes(get: Getter, set: Setter): void {
  set(swapQuoteFetchingAtom(), false)
  set(swapQuoteEventTotalCountAtom(), { count: 0 })
  set(swapQuoteListAtom(), [])
  set(swapQuoteErrorAtom(), undefined)
  releaseLock(set)
  const cleared = { value: '', isInput: false }
  // What the user typed before the tokens had loaded stays.
  const clearUnlessTyped = (amount: SwapAmount) => (amount.isInput ? amount : cleared)
  if (!get(swapSelectFromTokenAtom())) set(swapFromTokenAmountAtom(), clearUnlessTyped)
  if (!get(swapSelectToTokenAtom())) set(swapToTokenAmountAtom(), clearUnlessTyped)
  const [from, to] = [get(swapFromTokenAmountAtom()), get(swapToTokenAmountAtom())]
  if (!from.value && from.isInput) set(swapToTokenAmountAtom(), cleared)
  else if (!to.value && to.isInput) set(swapFromTokenAmountAtom(), cleared)
}

/** Asks for offers, or clears them where nothing can be asked for. */
export function quoteAction(get: Getter, set: Setter, { isSilent, ...inputs }: QuoteInputs): void {
  const { slippageItem, address, accountId, receivingAddress, keepIntervalCount } = inputs
  const fromToken = get(swapSelectFromTokenAtom())
  const toToken = get(swapSelectToTokenAtom())
  const from = get(swapFromTokenAmountAtom())
  const to = get(swapToTokenAmountAtom())
  const type = get(swapTypeSwitchAtom())
  const { rate, isInput } = get(swapLimitPriceUseRateAtom())
  const chosen = chooseKind(inputs, from, to)
  const slippage = slippageItem.key === ESwapSlippageSegmentKey.AUTO ? undefined : slippageItem.value
  const asked = get(swapQuoteActionLockAtom())
  const isForSame =
    asked.accountId === accountId &&
    asked.address === address &&
    asked.receivingAddress === receivingAddress &&
    asked.slippage === slippage
  // They count with another account's approvals, or hold an order that may lose as much as was allowed before.
  if (!isForSame) set(swapQuoteListAtom(), [])
  set(swapQuoteActionLockAtom(), (lock) => ({
    ...lock,
    actionLock: true,
    type,
    fromToken,
    toToken,
    fromTokenAmount: from.value,
    toTokenAmount: to.value,
    kind: chosen,
    accountId,
    address,
    receivingAddress,
    slippage,
    rate,
    isMarketRate: type === ESwapTabSwitchType.LIMIT && !isInput,
  }))
  cleanQuoteInterval(get, set)
  closeQuoteEvent(get, set)
  if (!keepIntervalCount) set(swapQuoteIntervalCountAtom(), 0)
  set(swapShouldRefreshQuoteAtom(), false)
  set(swapSilenceQuoteLoading(), false)

  const driving = chosen === ESwapQuoteKind.SELL ? from : to
  // Without a price of the user's, a limit order would be one at whatever price there is.
  const hasPrice = type !== ESwapTabSwitchType.LIMIT || rate !== undefined
  const canAsk = fromToken && toToken && hasPrice && isAboveZero(driving.value)
  if (!canAsk) clearQuotes(get, set)
  else if (isSilent) void runQuote(get, set, { ...inputs, kind: chosen, isSilent })
  else void runQuoteEvent(get, set, { ...inputs, kind: chosen })
}
