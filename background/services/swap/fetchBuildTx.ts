import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { EProtocolOfExchange, ESwapQuoteKind } from '@shared/enums/swap'
import { KelvraError } from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'
import { readErrorFields } from '@shared/errors/readErrorFields'
import type { SwapBuildResult } from '@shared/types/swapBuildResult'
import type { SwapToken } from '@shared/types/swapToken'

export type SwapBuildQuery = {
  fromToken: SwapToken
  toToken: SwapToken
  /** In token units. */
  fromTokenAmount: string
  toTokenAmount?: string
  userAddress: string
  receivingAddress: string
  provider: string
  /** Percent. */
  slippagePercentage: number
  /** That of the quote. */
  quoteResultCtx?: unknown
  accountId?: string
  protocol: EProtocolOfExchange
  kind: ESwapQuoteKind
  walletType?: string
}

/** Has the server make of a quote what is to be signed. Hold it against the quote before it is: `checkBuiltSwap`. */
export async function fetchBuildTx({
  backgroundApi: { callServer, serviceApp },
  fromToken,
  toToken,
  accountId,
  call = 'buildSwap',
  isEstimate = false,
  ...query
}: SwapBuildQuery & {
  backgroundApi: BackgroundApi
  call?: 'buildSwap' | 'buildSpeedSwap'
  /** Only to know the fee: refused late, it would pass for the failure of a swap that has gone through. */
  isEstimate?: boolean
}): Promise<SwapBuildResult> {
  try {
    return await callServer(
      call,
      {
        fromTokenAddress: fromToken.contractAddress,
        toTokenAddress: toToken.contractAddress,
        fromNetworkId: fromToken.networkId,
        toNetworkId: toToken.networkId,
        ...query,
      },
      { accountId },
    )
  } catch (error) {
    const { requestId } = readErrorFields(error)
    if (!isEstimate) {
      serviceApp.showToast({ method: 'error', title: getErrorText(error), message: requestId })
    }
    // Once is enough.
    if (error instanceof KelvraError) error.autoToast = false
    throw error
  }
}
