import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapPresetToken } from '@shared/types/swapPresetToken'

/** Counts a share of what there is to pay with, in percent. Nothing while the balance isn't known. */
export function useShareOfBalance(
  token: Pick<SwapPresetToken, 'networkId' | 'isNative' | 'decimals'> | undefined,
  balance: string | undefined,
): (percent: number) => string | undefined {
  const nativeNetworkId = token?.isNative ? token.networkId : undefined
  const { result: nativeConfig } = usePromiseResult(
    () =>
      nativeNetworkId
        ? backgroundApiProxy.serviceSwap.fetchSwapNativeTokenConfig({ networkId: nativeNetworkId })
        : undefined,
    [nativeNetworkId],
  )
  return (percent) => {
    if (balance === undefined || !token) return undefined
    // All of a coin would leave nothing for the fees.
    const reserved = percent === 100 ? toDecimal(nativeConfig?.reserveGas ?? 0) : 0
    const share = toDecimal(balance).times(percent).div(100).minus(reserved)
    return share.gt(0) ? share.decimalPlaces(token.decimals, 1).toFixed() : '0'
  }
}
