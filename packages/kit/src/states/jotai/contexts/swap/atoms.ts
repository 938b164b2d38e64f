import {
  ESwapTabSwitchType,
  type ESwapAlertActionType,
  type ESwapAlertLevel,
  type ESwapDirectionType,
  type ESwapQuoteKind,
} from '@shared/enums/swap'
import type { SwapNetwork } from '@shared/types/swapNetwork'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { SwapToken } from '@shared/types/swapToken'
import { createJotaiContext } from '../../createJotaiContext'
import type { PreSwapState } from './preSwapState'
import type { QuoteInputs } from './quotes'
import { rankOffers } from './rankOffers'
import { readLimitPrice, type LimitPriceInput } from './readLimitPrice'
import { readMarketRate } from './readMarketRate'
import type { SwapAddressInfo } from './warnings'

const { Provider, useContextData, contextAtom, contextAtomComputed, contextAtomMethod } = createJotaiContext()
export { Provider as ProviderJotaiContextSwap, useContextData as useSwapContextData, contextAtomMethod }

/** A decimal text in token units, and whether the user typed it. */
export type SwapAmount = { value: string; isInput: boolean }

/** The inputs of the last quote request. */
type SwapQuoteLock = {
  /** The request still runs. */
  actionLock: boolean
  type?: ESwapTabSwitchType
  fromToken?: SwapToken
  toToken?: SwapToken
  fromTokenAmount?: string
  toTokenAmount?: string
  kind?: ESwapQuoteKind
  accountId?: string
  address?: string
  receivingAddress?: string
  /** Percent; missing where it follows the offers. */
  slippage?: number
  /** The price of a limit order. */
  rate?: string
  /** The market has set it, and not the user. */
  isMarketRate?: boolean
}

export type SwapAlert = {
  alertLevel: ESwapAlertLevel
  icon?: 'WalletCryptoOutline' | 'InfoCircleOutline'
  title?: string
  message?: string
  action?: {
    actionType: ESwapAlertActionType
    actionLabel: string
    directionType?: ESwapDirectionType
    actionData: {
      num: number
      key: string
      account: { walletId?: string; indexedAccountId?: string; deriveType?: string; networkId?: string }
    }
  }
}

/** Somebody else, or another account, receives. It counts for its own network alone. */
type SwapRecipient = {
  networkId?: string
  address?: string
  accountInfo?: {
    account?: { id: string; address?: string }
    wallet?: { name?: string }
    accountName?: string
  }
}

type SwapMarketPrices = {
  fromTokenPriceInfo?: { price: string; tokenInfo: SwapToken }
  toTokenPriceInfo?: { price: string; tokenInfo: SwapToken }
}

const nothingTyped = (): SwapAmount => ({ value: '', isInput: true })

export const { atom: swapTypeSwitchAtom, use: useSwapTypeSwitchAtom } = contextAtom<ESwapTabSwitchType>(
  ESwapTabSwitchType.SWAP,
)
export const { atom: swapSelectFromTokenAtom, use: useSwapSelectFromTokenAtom } = contextAtom<
  SwapToken | undefined
>(undefined)
export const { atom: swapSelectToTokenAtom, use: useSwapSelectToTokenAtom } = contextAtom<
  SwapToken | undefined
>(undefined)
export const { atom: swapFromTokenAmountAtom, use: useSwapFromTokenAmountAtom } = contextAtom(nothingTyped())
export const { atom: swapToTokenAmountAtom, use: useSwapToTokenAmountAtom } = contextAtom(nothingTyped())
/** In token units; nothing while it isn't known. */
export const { atom: swapSelectedFromTokenBalanceAtom, use: useSwapSelectedFromTokenBalanceAtom } =
  contextAtom<string | undefined>(undefined)
export const { atom: swapSelectedToTokenBalanceAtom, use: useSwapSelectedToTokenBalanceAtom } = contextAtom<
  string | undefined
>(undefined)
/** Whose balances they are. */
export const { atom: swapBalanceOwnersAtom } = contextAtom<Partial<Record<ESwapDirectionType, string>>>({})
export const { atom: swapToAnotherAccountAddressAtom, use: useSwapToAnotherAccountAddressAtom } =
  contextAtom<SwapRecipient>({})
/** Who pays and who would receive by themselves, each on the network of their token. */
export const { atom: swapAccountsAtom, use: useSwapAccountsAtom } = contextAtom<
  Partial<Record<ESwapDirectionType, SwapAddressInfo>>
>({})
export const { atom: swapAlertsAtom, use: useSwapAlertsAtom } = contextAtom<SwapAlert[]>([])

// Quotes
export const { atom: swapQuoteListAtom, use: useSwapQuoteListAtom } = contextAtom<SwapQuoteResult[]>([])
export const { atom: swapQuoteEventTotalCountAtom, use: useSwapQuoteEventTotalCountAtom } = contextAtom<{
  count: number
  eventId?: string
}>({ count: 0 })
export const { atom: swapQuoteFetchingAtom, use: useSwapQuoteFetchingAtom } = contextAtom(false)
export const { atom: swapSilenceQuoteLoading, use: useSwapSilenceQuoteLoading } = contextAtom(false)
export const { atom: swapQuoteActionLockAtom, use: useSwapQuoteActionLockAtom } = contextAtom<SwapQuoteLock>({
  actionLock: false,
})
export const { atom: swapQuoteIntervalCountAtom, use: useSwapQuoteIntervalCountAtom } = contextAtom(0)
/** The quotes have aged, and only the user has them asked for again. */
export const { atom: swapShouldRefreshQuoteAtom, use: useSwapShouldRefreshQuoteAtom } = contextAtom(false)
/** The latest request: only its answers count. */
export const { atom: swapQuoteRequestAtom } = contextAtom<
  { eventId: string; inputs: QuoteInputs } | undefined
>(undefined)
export const { atom: swapQuoteTimerAtom } = contextAtom<(() => void) | undefined>(undefined)
/** Why no offers came. */
export const { atom: swapQuoteErrorAtom, use: useSwapQuoteErrorAtom } = contextAtom<string | undefined>(
  undefined,
)
/** The provider that the user chose; nothing for the best one. */
export const { atom: swapManualSelectQuoteProviderAtom, use: useSwapManualSelectQuoteProviderAtom } =
  contextAtom<string | undefined>(undefined)
/** The quote in use. */
export const { atom: swapQuoteCurrentSelectAtom, use: useSwapQuoteCurrentSelectAtom } = contextAtomComputed(
  (get): SwapQuoteResult | undefined => {
    const offers = rankOffers(get(swapQuoteListAtom()))
    const chosen = get(swapManualSelectQuoteProviderAtom())
    return offers.find(({ info }) => info.provider === chosen) ?? offers[0]
  },
)

// Limit orders
/** What would have paid, had an order taken it. */
export const { atom: swapReplacedCoinAtom } = contextAtom<SwapToken | undefined>(undefined)
/** "true" or "false", as a select item's value. */
export const { atom: swapLimitPartiallyFillAtom, use: useSwapLimitPartiallyFillAtom } = contextAtom({
  value: 'true',
})
/** Seconds until the order expires. */
export const { atom: swapLimitExpirationTimeAtom, use: useSwapLimitExpirationTimeAtom } = contextAtom({
  value: String(7 * 24 * 60 * 60),
})
/** What the user typed as the price, and how prices are shown. */
export const { atom: swapLimitPriceInputAtom, use: useSwapLimitPriceInputAtom } =
  contextAtom<LimitPriceInput>({ isReversed: false })
export const { atom: swapMarketPriceTimerAtom } = contextAtom<(() => void) | undefined>(undefined)
export const { atom: swapLimitPriceMarketPriceAtom, use: useSwapLimitPriceMarketPriceAtom } =
  contextAtom<SwapMarketPrices>({})
export const { atom: swapLimitPriceMarketRateAtom, use: useSwapLimitPriceMarketRateAtom } =
  contextAtomComputed((get) =>
    readMarketRate({
      ...get(swapLimitPriceMarketPriceAtom()),
      fromToken: get(swapSelectFromTokenAtom()),
      toToken: get(swapSelectToTokenAtom()),
    }),
  )
/** The price at which an order fills: the user's, or else that of the market. */
export const { atom: swapLimitPriceUseRateAtom, use: useSwapLimitPriceUseRateAtom } = contextAtomComputed(
  (get) =>
    readLimitPrice({
      input: get(swapLimitPriceInputAtom()),
      market: get(swapLimitPriceMarketRateAtom()),
      fromToken: get(swapSelectFromTokenAtom()),
      toToken: get(swapSelectToTokenAtom()),
    }),
)

// Tokens and networks
/** Another object with each change of the user's currency, by which late answers are known. */
export const { atom: swapValuesAtom } = contextAtom<object>({})
export const { atom: swapNetworks, use: useSwapNetworksAtom } = contextAtom<SwapNetwork[]>([])
export const { atom: swapTokenMapAtom, use: useSwapTokenMapAtom } = contextAtom<{
  updatedAt: number
  tokenCatch?: Record<string, { data: SwapToken[]; updatedAt: number }>
}>({ updatedAt: 0 })
export const { atom: swapAllNetworkTokenListMapAtom, use: useSwapAllNetworkTokenListMapAtom } = contextAtom<
  Record<string, SwapToken[]>
>({})
/** By account: its token lists are being loaded. */
export const { atom: swapAllNetworkActionLockAtom, use: useSwapAllNetworkActionLockAtom } = contextAtom<
  Record<string, boolean>
>({})

// The order under review
export const { atom: swapPreSwapStateAtom, use: useSwapPreSwapStateAtom } = contextAtom<PreSwapState>({
  steps: [],
  preSwapData: {},
})
/** The review is open: what has been read there stays as it is. */
export const { atom: swapIsReviewedAtom, use: useSwapIsReviewedAtom } = contextAtom(false)
export const { atom: swapQuoteApproveAllowanceUnLimitAtom, use: useSwapQuoteApproveAllowanceUnLimitAtom } =
  contextAtom(false)
