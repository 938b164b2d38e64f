import { presetNetworksMap } from '@shared/networks/presetNetworks'

/** Percent, when a quote suggests no slippage. */
export const swapSlippageAutoValue = 0.5
/** Fraction digits that a slippage percentage may have. */
export const swapSlippageDecimal = 2

/** Milliseconds after which the price of an offer is another one: nobody may agree to it any more. */
export const swapOfferLifetime = 10 * 60_000

/** Milliseconds before the first polls; each delay grows by one such step per `…RiceIntervalCount` polls. */
export const swapApprovingStateFetchInterval = 3000
export const swapSpeedSwapApprovingStateFetchInterval = 1000
export const swapHistoryStateFetchInterval = 2000
export const swapHistoryStateFetchRiceIntervalCount = 10
/** Milliseconds between two looks at the open limit orders. */
export const swapLimitOrderStateFetchInterval = 5000

/** Most recent token pairs kept for one network, and as many for pairs across networks. */
export const maxRecentTokenPairs = 5
/** Most token lists kept in memory. */
export const swapTokenCatchMapMaxCount = 30

/** Decimals of a limit price when the token doesn't tell its own. */
export const LIMIT_PRICE_DEFAULT_DECIMALS = 8
/** Share of a limit order's full fee that its estimated fill price counts. */
export const limitOrderEstimationFeePercent = 1

/** Idle: the forms offer `PercentageInputStageForNative`. */
export const SwapPercentageInputStageForNative = [25, 50, 100]

/** Where a swap can take a route that hides it from front-running. */
export const mevSwapNetworks = [presetNetworksMap.eth.id, presetNetworksMap.bsc.id, presetNetworksMap.sol.id]

/** Where approval and swap are confirmed one after the other, never in one batch. */
export const SwapBuildUseMultiplePopoversNetworkIds = [presetNetworksMap.trx.id]
/** Where a swap can't be built before its approval is on chain. */
export const SwapBuildShouldFallBackNetworkIds = [presetNetworksMap.trx.id]

type OtherWalletFee = {
  name: string
  /** Percent. */
  fee: number
  /** Percent at which the bar is full. */
  maxFee: number
  color: string
  icon: string
}

/** Fees of other wallets to compare with. Add a row only with a published, checked figure. */
export const otherWalletFeeData: OtherWalletFee[] = []
