import { EJotaiContextStoreNames } from '@background/states/atoms'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { createContextStoreProviders } from '../../createContextStoreProviders'
import { useEarnActions } from './actions'
import { ProviderJotaiContextEarn } from './atoms'

/** What the earn pages share. */
export const {
  useContextStoreInitData: useEarnContextStoreInitData,
  RootProvider: EarnProvider,
  ProviderMirror: EarnStoreMirror,
} = createContextStoreProviders({
  storeName: EJotaiContextStoreNames.earn,
  Provider: ProviderJotaiContextEarn,
  Effects: function EarnEffects() {
    const earn = useEarnActions()
    // What a payment changes is there once it is in a block.
    useAppEvent(EAppEventBusNames.HistoryTxStatusChanged, () => earn.current.triggerRefresh())
    return null
  },
})
