import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { useAppEvent } from './useAppEvent'
import { usePromiseResult } from './usePromiseResult'

/** What kinds of wallets the user has, for log events. */
export function useUserWalletProfile(): { isSoftwareWalletOnlyUser: boolean } {
  const { result: isSoftwareWalletOnlyUser, run } = usePromiseResult(
    () => backgroundApiProxy.serviceAccountProfile.isSoftwareWalletOnlyUser(),
    [],
    { initResult: false, checkIsFocused: false },
  )
  useAppEvent(EAppEventBusNames.WalletUpdate, () => run())
  return { isSoftwareWalletOnlyUser }
}
