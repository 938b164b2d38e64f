import { BigNumber } from 'bignumber.js'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { EProtocolOfExchange, ESwapTabSwitchType } from '@shared/enums/swap'
import type { ESwapQuoteKind } from '@shared/enums/swap'
import { readFields } from '@shared/helpers/readFields'
import { toDecimal } from '@shared/numbers/toDecimal'
import { cleanTokenName } from '@shared/tokens/cleanTokenText'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { SwapToken } from '@shared/types/swapToken'
import { countFees } from '../checks/countByContracts'
import { readByContract } from '../tokens/readByContract'

export type SwapQuoteQuery = {
  fromToken: SwapToken
  toToken: SwapToken
  /** In token units. */
  fromTokenAmount?: string
  toTokenAmount?: string
  userAddress?: string
  receivingAddress?: string
  /** Percent. */
  slippagePercentage: number
  autoSlippage?: boolean
  /** The node that answers must know this block. */
  blockNumber?: number
  accountId?: string
  /** The form's tab. */
  protocol: ESwapTabSwitchType
  kind: ESwapQuoteKind
  // Of limit orders alone.
  expirationTime?: number
  limitPartiallyFillable?: boolean
  userMarketPriceRate?: string
}

export async function fetchQuotes({
  backgroundApi,
  signal,
  ...query
}: SwapQuoteQuery & { backgroundApi: BackgroundApi; signal?: AbortSignal }): Promise<SwapQuoteResult[]> {
  const { fromToken, toToken, accountId = '' } = query
  const isLimit = query.protocol === ESwapTabSwitchType.LIMIT
  const pair = [fromToken.networkId, toToken.networkId] as const
  const { serviceAccount, serviceSwap } = backgroundApi
  const [denyCrossChainProvider, denySingleSwapProvider, device] = await Promise.all([
    serviceSwap.getDenyCrossChainProvider(...pair),
    serviceSwap.getDenySingleSwapProvider(...pair),
    serviceAccount.getAccountDeviceSafe({ accountId }),
  ])
  const asked = backgroundApi.callServer(
    'fetchSwapQuotes',
    {
      fromTokenAddress: fromToken.contractAddress,
      toTokenAddress: toToken.contractAddress,
      fromTokenAmount: finishNumber(query.fromTokenAmount),
      fromNetworkId: fromToken.networkId,
      toNetworkId: toToken.networkId,
      protocol: isLimit ? EProtocolOfExchange.LIMIT : EProtocolOfExchange.SWAP,
      userAddress: query.userAddress,
      slippagePercentage: query.slippagePercentage,
      autoSlippage: query.autoSlippage,
      blockNumber: query.blockNumber,
      receivingAddress: query.receivingAddress,
      kind: query.kind,
      toTokenAmount: finishNumber(query.toTokenAmount),
      ...(isLimit && {
        expirationTime: query.expirationTime,
        limitPartiallyFillable: query.limitPartiallyFillable,
        userMarketPriceRate: query.userMarketPriceRate,
      }),
      denyCrossChainProvider,
      denySingleSwapProvider,
      walletDeviceType: device?.deviceType,
    },
    { accountId, signal },
  )
  // Wrapping pays whoever wraps. For somebody else, the provider has to build it.
  const { receivingAddress, userAddress } = query
  const isForOther = receivingAddress && receivingAddress.toLowerCase() !== userAddress?.toLowerCase()
  const [quotes, ...tokens] = await Promise.all([asked, readByContract(fromToken), readByContract(toToken)])
  // A sale that calls itself a purchase would put its own amount in place of the one that was typed.
  const offers = quotes
    .filter(checkIsQuote)
    .map((quote) => ({ ...pinOffer(quote, ...tokens), kind: query.kind }))
    .map((offer) => (isForOther ? { ...offer, isWrapped: false } : offer))
    .map((offer) => (isLimit || offer.isWrapped ? offer : { ...offer, ...limitLoss(offer, query) }))
  const rate = isLimit ? query.userMarketPriceRate : undefined
  const kept = rate === undefined ? offers : offers.filter((quote) => keepsPrice(quote, rate))
  return Promise.all(
    // A fee that can't be read now is held against the payment before anything is signed.
    kept.map(async (offer) => ({ ...offer, fee: await countFees(offer).catch(() => offer.fee) })),
  )
}

/** A point that no decimals follow yet isn't refused, as if there were no connection. */
const finishNumber = (amount?: string) => amount?.replace(/\.$/, '')

/** One provider's nonsense must not take the others' offers with it, nor the page. */
const checkIsQuote = (quote: unknown): boolean => {
  const { provider, providerName } = readFields(readFields(quote).info)
  return typeof provider === 'string' && typeof providerName === 'string'
}

/** A limit order below the price that the user set would be filled at once. */
const keepsPrice = ({ fromAmount, toAmount, toTokenInfo }: SwapQuoteResult, rate: string): boolean => {
  if (!fromAmount) return true
  const asked = toDecimal(fromAmount).times(toDecimal(rate))
  // Both amounts are cut to their tokens' decimals.
  const rounding = asked.shiftedBy(-6).plus(toDecimal(1).shiftedBy(-toTokenInfo.decimals))
  return toDecimal(toAmount).gte(asked.minus(rounding))
}

const identify = ({ networkId, contractAddress, isNative, symbol, name, decimals }: SwapToken) => ({
  networkId,
  contractAddress,
  isNative,
  symbol,
  name,
  decimals,
})

/** An offer is for the tokens that the user chose, and may take no more of them, whatever it says. */
function pinOffer(quote: SwapQuoteResult, fromToken: SwapToken, toToken: SwapToken): SwapQuoteResult {
  const { fromTokenInfo, toTokenInfo, fromAmount = '', toAmount, isWrapped, info, allowanceResult } = quote
  // Signed orders share one approval.
  const isShared = quote.swapShouldSignedData !== undefined
  // Wrapping pays a contract of the token's. Where one isn't worth the other, that is a gift.
  const isOneForOne = fromToken.isNative !== toToken.isNative && toDecimal(fromAmount).eq(toDecimal(toAmount))
  return {
    ...quote,
    info: { ...info, providerName: cleanTokenName(info.providerName) },
    fromTokenInfo: { ...fromTokenInfo, ...identify(fromToken) },
    toTokenInfo: { ...toTokenInfo, ...identify(toToken) },
    isWrapped: isWrapped && isOneForOne,
    ...(allowanceResult && !isShared && { allowanceResult: { ...allowanceResult, amount: fromAmount } }),
  }
}

/** Where an offer names no least amount, its slippage does: unseen, it could take nearly all. */
function limitLoss(
  { minToAmount, toAmount, toTokenInfo, autoSuggestedSlippage, unSupportSlippage }: SwapQuoteResult,
  { slippagePercentage, autoSlippage }: SwapQuoteQuery,
): Partial<SwapQuoteResult> {
  // No page shows it then.
  if (unSupportSlippage) return { autoSuggestedSlippage: undefined }
  if (minToAmount || !toAmount) return {}
  const slippage = (autoSlippage ? autoSuggestedSlippage : undefined) ?? slippagePercentage
  const least = toDecimal(toAmount)
    .times(100 - slippage)
    .div(100)
  return { minToAmount: least.decimalPlaces(toTokenInfo.decimals, BigNumber.ROUND_DOWN).toFixed() }
}
