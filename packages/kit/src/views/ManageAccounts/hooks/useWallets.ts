import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

/** In their order, hidden ones under the standard wallet of their device. Wallets of single accounts are there while they hold some. */
export function useWallets() {
  const { result, isLoading, run } = usePromiseResult(
    () =>
      backgroundApiProxy.serviceAccount.getWallets({
        ignoreEmptySingletonWalletAccounts: true,
        nestedHiddenWallets: true,
      }),
    [],
    { watchLoading: true, undefinedResultIfError: true },
  )
  const reload = () => run({ alwaysSetState: true })
  useAppEvent(EAppEventBusNames.WalletUpdate, reload)
  useAppEvent(EAppEventBusNames.AccountUpdate, reload)
  // Hidden wallets are offered under a device that takes passphrases.
  useAppEvent(EAppEventBusNames.HardwareFeaturesUpdate, reload)
  return { wallets: result?.wallets, hasFailed: !result && isLoading === false, reload }
}
