import { useAppEvent } from '@kit/hooks/useAppEvent'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { MarketTrade } from '../hooks/useMarketTrade'

/** Once the old approval is taken back, asks for the one that it made room for. */
export function GoOnAfterReset({ approve }: Pick<MarketTrade, 'approve'>) {
  useAppEvent(EAppEventBusNames.SwapSpeedApprovingReset, ({ approvedSwapInfo }) => {
    const { resetApproveValue: amount, fromToken, toToken, providerName } = approvedSwapInfo
    return approve({ amount, isReset: false, fromToken, toToken, providerName })
  })
  return null
}
