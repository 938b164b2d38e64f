/*
 * Polls a token's price on a network. The answer carries the contract address it was asked for, so
 * a price is not shown for a token with another address after a switch.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapPresetToken } from '@shared/types/swapPresetToken'

const pollingInterval = 5000

/** What a token is worth now; nothing where nobody knows. */
export function usePaymentTokenPrice(
  token: Pick<SwapPresetToken, 'contractAddress'> | undefined,
  networkId: string,
) {
  const contractAddress = token?.contractAddress
  const {
    result,
    isLoading,
    run: refetch,
  } = usePromiseResult(
    async () => {
      // Only undefined means that there is no token: a network's coin can have an empty address,
      // and must get through.
      if (!networkId || contractAddress === undefined) return undefined
      const [detail] = await backgroundApiProxy.serviceSwap.fetchSwapTokenDetails({
        networkId,
        contractAddress,
      })
      return { contractAddress, price: toDecimal(detail?.price) }
    },
    [contractAddress, networkId],
    { watchLoading: true, pollingInterval },
  )
  // The last answer may be about the token before.
  const isOwn = result?.contractAddress === contractAddress
  // A price that isn't a finite number counts as unknown.
  const price = isOwn && result?.price.isFinite() ? result.price : undefined
  return { price, isLoading, refetch }
}
