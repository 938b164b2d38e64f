import type { BackgroundApi } from '@background/api/BackgroundApi'
import { EProtocolOfExchange } from '@shared/enums/swap'
import { toDecimal } from '@shared/numbers/toDecimal'
import { takeOffWaiting } from '@shared/tokens/takeOffWaiting'
import type { SwapToken } from '@shared/types/swapToken'
import { describeSwapAccount } from './describeSwapAccount'

export type SwapTokenQuery = {
  networkId: string
  /** Empty for the network's native coin. */
  contractAddress: string
  accountAddress?: string
  accountId?: string
}

/** With its price, and when the account is named, with its balance without what payments on their way take. */
export async function fetchSwapTokenDetails({
  backgroundApi,
  signal,
  accountId,
  ...token
}: SwapTokenQuery & { backgroundApi: BackgroundApi; signal?: AbortSignal }): Promise<SwapToken[]> {
  const { networkId, accountAddress } = token
  const account = await describeSwapAccount({ ...token, backgroundApi, accountId })
  // Before the balance, so that a block in between is never forgotten.
  const spends =
    accountId && accountAddress
      ? await backgroundApi.serviceJournal.fetchWaitingSpends({ accountId, networkId })
      : {}
  const details = await backgroundApi.callServer(
    'fetchSwapTokenDetail',
    { protocol: EProtocolOfExchange.SWAP, ...token, ...account },
    { accountId, signal },
  )
  return details.map((detail) => {
    const { isNative, contractAddress, balanceParsed: balance, price } = detail
    if (!balance) return detail
    const address = isNative ? '' : contractAddress
    const { left, taken } = takeOffWaiting({ networkId, address, balance, spends })
    if (taken === '0') return detail
    return { ...detail, balanceParsed: left, fiatValue: price && toDecimal(price).times(left).toFixed() }
  })
}
