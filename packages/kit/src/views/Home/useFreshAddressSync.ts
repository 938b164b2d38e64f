import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { HomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

/** Else a payment, or its change, could go to a Bitcoin address that was used before. */
export function useFreshAddressSync({ networkId, indexedAccountId }: HomeAccount): void {
  const { run } = usePromiseResult(async () => {
    if (!indexedAccountId) return
    const { serviceFreshAddress } = backgroundApiProxy
    await serviceFreshAddress.syncBTCFreshAddressByIndexedAccountId({ networkId, indexedAccountId })
  }, [networkId, indexedAccountId])
  useAppEvent(EAppEventBusNames.HistoryTxStatusChanged, () => run())
}
