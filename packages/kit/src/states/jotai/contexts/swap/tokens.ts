import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { swapTokenCatchMapMaxCount } from '@shared/constants/swap'
import { swapDefaultSetTokens } from '@shared/constants/swapTokens'
import { ESwapDirectionType, ESwapTabSwitchType } from '@shared/enums/swap'
import { toDecimal } from '@shared/numbers/toDecimal'
import { equalTokenNoCaseSensitive } from '@shared/tokens/compareTokens'
import type { SwapToken } from '@shared/types/swapToken'
import {
  swapBalanceOwnersAtom,
  swapFromTokenAmountAtom,
  swapManualSelectQuoteProviderAtom,
  swapNetworks,
  swapQuoteListAtom,
  swapReplacedCoinAtom,
  swapSelectedFromTokenBalanceAtom,
  swapSelectedToTokenBalanceAtom,
  swapSelectFromTokenAtom,
  swapSelectToTokenAtom,
  swapToAnotherAccountAddressAtom,
  swapTokenMapAtom,
  swapToTokenAmountAtom,
  swapTypeSwitchAtom,
  swapValuesAtom,
} from './atoms'
import { needChangeToken } from './needChangeToken'

/** A network that the user swaps on comes first in the lists. */
export async function syncNetworksSort(get: Getter, set: Setter, networkId: string): Promise<void> {
  const known = get(swapNetworks())
  const chosen = known.find((network) => network.networkId === networkId)
  if (!chosen || known[0] === chosen) return
  const sorted = [chosen, ...known.filter((network) => network !== chosen)]
  set(swapNetworks(), sorted)
  await backgroundApiProxy.simpleDb.swapNetworksSort.setRawData({ data: sorted })
}

/** Whether both tokens can be exchanged in this tab of the form. */
const goTogether = (type: ESwapTabSwitchType, token: SwapToken, other: SwapToken): boolean =>
  (token.networkId !== other.networkId) === (type === ESwapTabSwitchType.BRIDGE)

/** What goes with the chosen token, among what the server swaps; what stands there already, if it does. */
function findCounterpart(get: Getter, token: SwapToken, other: SwapToken | undefined): SwapToken | undefined {
  const type = get(swapTypeSwitchAtom())
  if (other && goTogether(type, token, other)) return other
  const proposed = needChangeToken({ token, toToken: other, swapTypeSwitchValue: type })
  if (!proposed || !goTogether(type, token, proposed)) return undefined
  const network = get(swapNetworks()).find(({ networkId }) => networkId === proposed.networkId)
  return network && { ...proposed, networkLogoURI: proposed.networkLogoURI || network.logoURI }
}

const sides = {
  [ESwapDirectionType.FROM]: {
    own: swapSelectFromTokenAtom,
    other: swapSelectToTokenAtom,
    balance: swapSelectedFromTokenBalanceAtom,
    otherBalance: swapSelectedToTokenBalanceAtom,
  },
  [ESwapDirectionType.TO]: {
    own: swapSelectToTokenAtom,
    other: swapSelectFromTokenAtom,
    balance: swapSelectedToTokenBalanceAtom,
    otherBalance: swapSelectedFromTokenBalanceAtom,
  },
}

/** Leaves a pair that can be exchanged in this tab, and no offer for another one: it would stand there as this one's. */
function fitPair(get: Getter, set: Setter): void {
  if (get(swapTypeSwitchAtom()) === ESwapTabSwitchType.LIMIT) payWithToken(get, set)
  set(swapQuoteListAtom(), [])
  set(swapToTokenAmountAtom(), { value: '', isInput: false })
  set(swapManualSelectQuoteProviderAtom(), undefined)
  const [fromToken, toToken] = [get(swapSelectFromTokenAtom()), get(swapSelectToTokenAtom())]
  const counterpart = fromToken && findCounterpart(get, fromToken, toToken)
  if (!fromToken || counterpart === toToken) return
  set(swapSelectToTokenAtom(), counterpart)
  set(swapSelectedToTokenBalanceAtom(), undefined)
}

async function selectToken(get: Getter, set: Setter, direction: ESwapDirectionType, token: SwapToken) {
  const { own, other, balance, otherBalance } = sides[direction]
  const before = get(own())
  const opposite = get(other())
  if (equalTokenNoCaseSensitive({ token1: token, token2: before })) return
  // Chosen on the wrong side, it changes places.
  const isOpposite = equalTokenNoCaseSensitive({ token1: token, token2: opposite })
  const counterpart = isOpposite && before ? before : findCounterpart(get, token, opposite)
  set(own(), token)
  set(balance(), undefined)
  if (counterpart !== opposite) {
    set(other(), counterpart)
    set(otherBalance(), undefined)
  }
  fitPair(get, set)
  await syncNetworksSort(get, set, token.networkId)
}

export const selectFromToken = (get: Getter, set: Setter, token: SwapToken) =>
  selectToken(get, set, ESwapDirectionType.FROM, token)
export const selectToToken = (get: Getter, set: Setter, token: SwapToken) =>
  selectToken(get, set, ESwapDirectionType.TO, token)

/** What would have been received is paid now. As long as nobody knows it, the typed amount stays. */
export function alternationToken(get: Getter, set: Setter): void {
  const [fromToken, toToken] = [get(swapSelectFromTokenAtom()), get(swapSelectToTokenAtom())]
  const [fromBalance, toBalance] = [
    get(swapSelectedFromTokenBalanceAtom()),
    get(swapSelectedToTokenBalanceAtom()),
  ]
  const { value } = get(swapToTokenAmountAtom())
  set(swapSelectFromTokenAtom(), toToken)
  set(swapSelectToTokenAtom(), fromToken)
  set(swapSelectedFromTokenBalanceAtom(), toBalance)
  set(swapSelectedToTokenBalanceAtom(), fromBalance)
  if (value) set(swapFromTokenAmountAtom(), { value, isInput: true })
  bringCoinBack(get, set, ESwapDirectionType.TO)
  fitPair(get, set)
}

/** An order can't pay with a network's own coin: its wrapped token takes its place. */
function payWithToken(get: Getter, set: Setter): void {
  const coin = get(swapSelectFromTokenAtom())
  const wrapped = coin?.isNative && swapDefaultSetTokens[coin.networkId]?.limitFromToken
  if (!wrapped) return
  set(swapReplacedCoinAtom(), coin)
  set(swapSelectFromTokenAtom(), {
    ...wrapped,
    networkLogoURI: wrapped.networkLogoURI || coin.networkLogoURI,
  })
  set(swapSelectedFromTokenBalanceAtom(), undefined)
  if (!equalTokenNoCaseSensitive({ token1: wrapped, token2: get(swapSelectToTokenAtom()) })) return
  set(swapSelectToTokenAtom(), undefined)
  set(swapSelectedToTokenBalanceAtom(), undefined)
}

/** Where nothing is paid with it any more, the wrapped token gives its place back to the coin. */
function bringCoinBack(get: Getter, set: Setter, direction: ESwapDirectionType): void {
  const coin = get(swapReplacedCoinAtom())
  set(swapReplacedCoinAtom(), undefined)
  const { own, other, balance } = sides[direction]
  const wrapped = coin && swapDefaultSetTokens[coin.networkId]?.limitFromToken
  const isStillThere = equalTokenNoCaseSensitive({ token1: wrapped, token2: get(own()) })
  if (!isStillThere || equalTokenNoCaseSensitive({ token1: coin, token2: get(other()) })) return
  set(own(), coin)
  set(balance(), undefined)
}

/** The other tab keeps what can be exchanged there. */
export async function swapTypeSwitchAction(
  get: Getter,
  set: Setter,
  type: ESwapTabSwitchType,
): Promise<void> {
  if (get(swapTypeSwitchAtom()) === type) return
  set(swapTypeSwitchAtom(), type)
  if (type !== ESwapTabSwitchType.LIMIT) bringCoinBack(get, set, ESwapDirectionType.FROM)
  fitPair(get, set)
}

/** The coin that can be swapped for what a limit order pays with, if that is its wrapped token. */
export function findCoinToWrap(type: ESwapTabSwitchType, token?: SwapToken): SwapToken | undefined {
  const { fromToken: coin, limitFromToken: wrapped } = swapDefaultSetTokens[token?.networkId ?? ''] ?? {}
  const isWrapped = equalTokenNoCaseSensitive({ token1: token, token2: wrapped })
  return type === ESwapTabSwitchType.LIMIT && isWrapped ? coin : undefined
}

/** Fills in the swap that brings what a limit order lacks. */
export async function swapForWrapped(get: Getter, set: Setter): Promise<void> {
  const wrapped = get(swapSelectFromTokenAtom())
  const coin = findCoinToWrap(get(swapTypeSwitchAtom()), wrapped)
  if (!wrapped || !coin) return
  const missing = toDecimal(get(swapFromTokenAmountAtom()).value).minus(
    toDecimal(get(swapSelectedFromTokenBalanceAtom()) ?? 0),
  )
  // At once: in between, offers for another pair would be asked for.
  await Promise.all([
    swapTypeSwitchAction(get, set, ESwapTabSwitchType.SWAP),
    selectFromToken(get, set, { ...coin, networkLogoURI: coin.networkLogoURI || wrapped.networkLogoURI }),
    selectToToken(get, set, wrapped),
  ])
  set(swapFromTokenAmountAtom(), { value: missing.toFixed(), isInput: true })
  // Wrapped coins go to who pays for them.
  set(swapToAnotherAccountAddressAtom(), {})
}

/** Keeps a list, so that it stands at once when it is looked at again. */
export function catchSwapTokensMap(get: Getter, set: Setter, key: string, tokens: SwapToken[]): void {
  const networks = get(swapNetworks())
  const data = tokens.map((token) => {
    const network = networks.find(({ networkId }) => networkId === token.networkId)
    return network ? { ...token, networkLogoURI: network.logoURI } : token
  })
  const updatedAt = Date.now()
  const { tokenCatch = {} } = get(swapTokenMapAtom())
  const known = tokenCatch[key]
  const isKnown = known && JSON.stringify(known.data) === JSON.stringify(data)
  const entries = Object.entries({ ...tokenCatch, [key]: isKnown ? known : { data, updatedAt } })
  if (entries.length > swapTokenCatchMapMaxCount) {
    // Times ahead of now, from a clock that was wrong, would have each new list dropped at once.
    const times = entries.map(([, { updatedAt: time }]) => (time > updatedAt ? 0 : time))
    entries.splice(times.indexOf(Math.min(...times)), 1)
  }
  set(swapTokenMapAtom(), { updatedAt, tokenCatch: Object.fromEntries(entries) })
}

type TokenListRequest = {
  networkId?: string
  keywords?: string
  accountAddress?: string
  accountNetworkId?: string
  accountId?: string
}

export const buildTokenListKey = ({ networkId, keywords, accountAddress }: TokenListRequest, type: string) =>
  JSON.stringify([type, networkId, keywords, accountAddress])

/** Asks for a list and keeps it. A request that fails, or that a newer one replaced, leaves everything as it is. */
export async function tokenListFetchAction(
  get: Getter,
  set: Setter,
  request: TokenListRequest,
): Promise<SwapToken[] | undefined> {
  const type = get(swapTypeSwitchAtom())
  const values = get(swapValuesAtom())
  const tokens = await backgroundApiProxy.serviceSwap.fetchSwapTokens({ ...request, protocol: type })
  if (get(swapValuesAtom()) !== values) return undefined
  catchSwapTokensMap(get, set, buildTokenListKey(request, type), tokens)
  return tokens
}

/** Brings price and balance of a chosen token up to date. */
export async function loadSwapSelectTokenDetail(
  get: Getter,
  set: Setter,
  direction: ESwapDirectionType,
  { address, accountId }: { address?: string; accountId?: string },
): Promise<void> {
  const { own, balance } = sides[direction]
  const token = get(own())
  if (!token) return
  if (get(swapBalanceOwnersAtom())[direction] !== accountId) {
    set(swapBalanceOwnersAtom(), (owners) => ({ ...owners, [direction]: accountId }))
    // "Max" would pay with what another account has.
    set(balance(), undefined)
  }
  const values = get(swapValuesAtom())
  const [detail] = await backgroundApiProxy.serviceSwap.fetchSwapTokenDetails({
    networkId: token.networkId,
    contractAddress: token.contractAddress,
    accountAddress: address,
    accountId,
    direction,
  })
  const isStillChosen =
    equalTokenNoCaseSensitive({ token1: token, token2: get(own()) }) &&
    get(swapBalanceOwnersAtom())[direction] === accountId &&
    get(swapValuesAtom()) === values
  if (!detail || !isStillChosen) return
  // What is told of another token must not take the chosen one's place: the user would pay or get that one.
  const isCoin = token.isNative && detail.isNative && token.networkId === detail.networkId
  if (!isCoin && !equalTokenNoCaseSensitive({ token1: token, token2: detail })) return
  set(own(), { ...get(own()), ...detail, networkLogoURI: token.networkLogoURI || detail.networkLogoURI })
  set(balance(), address ? detail.balanceParsed : undefined)
}
