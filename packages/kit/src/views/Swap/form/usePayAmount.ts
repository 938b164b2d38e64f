import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import {
  useSwapFromTokenAmountAtom,
  useSwapSelectedFromTokenBalanceAtom,
  useSwapSelectFromTokenAtom,
  useSwapToTokenAmountAtom,
} from '@kit/states/jotai/contexts/swap'
import { toDecimal } from '@shared/numbers/toDecimal'

/** The amount to pay: typed, or as a share of what there is. */
export function usePayAmount() {
  const [token] = useSwapSelectFromTokenAtom()
  const [{ value }, setAmount] = useSwapFromTokenAmountAtom()
  const [, setReceived] = useSwapToTokenAmountAtom()
  const [balance] = useSwapSelectedFromTokenBalanceAtom()
  const nativeNetworkId = token?.isNative ? token.networkId : undefined
  const { result: nativeConfig } = usePromiseResult(
    () =>
      nativeNetworkId
        ? backgroundApiProxy.serviceSwap.fetchSwapNativeTokenConfig({ networkId: nativeNetworkId })
        : undefined,
    [nativeNetworkId],
  )

  const change = (next: string) => {
    setAmount({ value: next, isInput: true })
    // What an offer had filled in belongs to the amount before.
    setReceived({ value: '', isInput: false })
  }
  const selectShare = (percent: number) => {
    if (balance === undefined || !token) return
    // All of a coin would leave nothing for the fees.
    const reserved = percent === 100 ? toDecimal(nativeConfig?.reserveGas ?? 0) : 0
    const share = toDecimal(balance).times(percent).div(100).minus(reserved)
    change(share.gt(0) ? share.decimalPlaces(token.decimals, 1).toFixed() : '0')
  }
  return { token, value, balance, change, selectShare }
}
