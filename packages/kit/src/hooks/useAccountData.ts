import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { useAppEvent } from './useAppEvent'
import { useNetwork } from './useNetwork'
import { usePromiseResult } from './usePromiseResult'

/** The records behind the ids. What isn't asked for, isn't loaded yet or doesn't exist is missing. */
export function useAccountData({ accountId, networkId }: { accountId?: string; networkId?: string }): {
  account?: NetworkAccount
  network?: ServerNetwork
} {
  const { result, run } = usePromiseResult(
    async () =>
      accountId && networkId
        ? {
            accountId,
            networkId,
            account: await backgroundApiProxy.serviceAccount.getAccount({ accountId, networkId }),
          }
        : undefined,
    [accountId, networkId],
    { undefinedResultIfError: true },
  )
  useAppEvent(EAppEventBusNames.AccountUpdate, () => run({ alwaysSetState: true }))
  const isAsked = result?.accountId === accountId && result?.networkId === networkId
  return { account: isAsked ? result?.account : undefined, network: useNetwork({ networkId }) }
}
