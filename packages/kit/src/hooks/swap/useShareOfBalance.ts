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
  const { result: nativeConfig } = usePromiseResult(async () => {
    if (!nativeNetworkId) return undefined
    const network = { networkId: nativeNetworkId }
    return { ...(await backgroundApiProxy.serviceSwap.fetchSwapNativeTokenConfig(network)), ...network }
  }, [nativeNetworkId])
  return (percent) => {
    if (balance === undefined || !token) return undefined
    // All of a coin would leave nothing for the fees.
    const reserveGas = nativeConfig?.networkId === nativeNetworkId ? nativeConfig?.reserveGas : 0
    const reserved = percent === 100 ? toDecimal(reserveGas ?? 0) : 0
    const share = toDecimal(balance).times(percent).div(100).minus(reserved)
    return share.gt(0) ? share.decimalPlaces(token.decimals, 1).toFixed() : '0'
  }
}
