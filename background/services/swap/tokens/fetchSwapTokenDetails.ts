import type { BackgroundApi } from '@background/api/BackgroundApi'
import { EProtocolOfExchange } from '@shared/enums/swap'
import type { SwapToken } from '@shared/types/swapToken'
import { describeSwapAccount } from './describeSwapAccount'

export type SwapTokenQuery = {
  networkId: string
  /** Empty for the network's native coin. */
  contractAddress: string
  accountAddress?: string
  accountId?: string
}

/** With its price, and with the account's balance when that is named. */
export async function fetchSwapTokenDetails({
  backgroundApi,
  signal,
  accountId,
  ...token
}: SwapTokenQuery & { backgroundApi: BackgroundApi; signal?: AbortSignal }): Promise<SwapToken[]> {
  const account = await describeSwapAccount({ ...token, backgroundApi, accountId })
  return backgroundApi.callServer(
    'fetchSwapTokenDetail',
    { protocol: EProtocolOfExchange.SWAP, ...token, ...account },
    { accountId, signal },
  )
}
