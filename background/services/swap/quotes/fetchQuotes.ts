import type { BackgroundApi } from '@background/api/BackgroundApi'
import { EProtocolOfExchange, ESwapTabSwitchType } from '@shared/enums/swap'
import type { ESwapQuoteKind } from '@shared/enums/swap'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { SwapToken } from '@shared/types/swapToken'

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
  return backgroundApi.callServer(
    'fetchSwapQuotes',
    {
      fromTokenAddress: fromToken.contractAddress,
      toTokenAddress: toToken.contractAddress,
      fromTokenAmount: query.fromTokenAmount,
      fromNetworkId: fromToken.networkId,
      toNetworkId: toToken.networkId,
      protocol: isLimit ? EProtocolOfExchange.LIMIT : EProtocolOfExchange.SWAP,
      userAddress: query.userAddress,
      slippagePercentage: query.slippagePercentage,
      autoSlippage: query.autoSlippage,
      blockNumber: query.blockNumber,
      receivingAddress: query.receivingAddress,
      kind: query.kind,
      toTokenAmount: query.toTokenAmount,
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
}
