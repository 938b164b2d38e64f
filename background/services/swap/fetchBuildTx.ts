import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { EProtocolOfExchange, ESwapQuoteKind } from '@shared/enums/swap'
import { KelvraError, UnreadableAnswerError } from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'
import { readErrorDetails } from '@shared/errors/readErrorDetails'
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
  isQuiet = false,
  ...query
}: SwapBuildQuery & {
  backgroundApi: BackgroundApi
  call?: 'buildSwap' | 'buildSpeedSwap'
  /** Whoever asks shows the failure, or has no use for it, as who only wants to know the fee. */
  isQuiet?: boolean
}): Promise<SwapBuildResult> {
  try {
    const built = await callServer(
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
    const { tx, deposit, OKXTxObject } = built
    if (tx || deposit || OKXTxObject) return built
    throw new UnreadableAnswerError('The provider has built no transaction')
  } catch (error) {
    if (!isQuiet) {
      serviceApp.showToast({ method: 'error', title: getErrorText(error), ...readErrorDetails(error) })
    }
    // Once is enough.
    if (error instanceof KelvraError) error.autoToast = false
    throw error
  }
}
