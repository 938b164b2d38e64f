import { useAppEvent } from '@kit/hooks/useAppEvent'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { MarketTrade } from '../hooks/useMarketTrade'

/** Once the old approval is taken back, asks for the one that it made room for. */
export function GoOnAfterReset({ approve }: Pick<MarketTrade, 'approve'>) {
  useAppEvent(EAppEventBusNames.SwapSpeedApprovingReset, ({ approvedSwapInfo }) => {
    const { quote } = approvedSwapInfo
    if (!quote?.allowanceResult) return undefined
    return approve({ ...quote, allowanceResult: { ...quote.allowanceResult, shouldResetApprove: false } })
  })
  return null
}
