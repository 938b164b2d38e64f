import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { KelvraLocalError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { NetworkAccount } from '@shared/types/networkAccount'

/** The account that is wanted on a network. Where it is missing, the screens make it or let the user choose another. */
export async function createAddressIfNotExists({
  backgroundApi,
  walletId,
  networkId,
  accountId,
  indexedAccountId,
  allowWatchAccount,
}: {
  backgroundApi: BackgroundApi
  walletId: string
  networkId: string
  accountId?: string
  /** Wins over the account. */
  indexedAccountId?: string
  allowWatchAccount?: boolean
}): Promise<NetworkAccount | undefined> {
  const { serviceAccount, serviceNetwork } = backgroundApi
  if (!accountId && !indexedAccountId) throw new KelvraLocalError('accountId or indexedAccountId is required')
  if (!allowWatchAccount && accountHelpers.isWatchingAccount({ accountId })) {
    appEventBus.emit(EAppEventBusNames.ShowSwitchAccountSelector, { networkId })
    return undefined
  }
  if (!indexedAccountId) {
    return serviceAccount.getNetworkAccount({ accountId, networkId }).catch(() => {
      appEventBus.emit(EAppEventBusNames.ShowSwitchAccountSelector, { networkId })
      return undefined
    })
  }
  const deriveType = (await serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId })) ?? 'default'
  const wanted = { indexedAccountId, networkId, deriveType }
  return serviceAccount.getNetworkAccount(wanted).catch(async () => {
    const isCreated = await askScreensToCreate({ backgroundApi, walletId, ...wanted })
    return isCreated ? serviceAccount.getNetworkAccount(wanted) : undefined
  })
}

const askScreensToCreate = ({
  backgroundApi: { servicePromise },
  walletId,
  ...wanted
}: {
  backgroundApi: BackgroundApi
  walletId: string
  indexedAccountId: string
  networkId: string
  deriveType: string
}): Promise<unknown> =>
  new Promise((resolve, reject) => {
    appEventBus.emit(EAppEventBusNames.CreateAddressByDialog, {
      ...wanted,
      promiseId: servicePromise.createCallback({ resolve, reject }),
      autoCreateAddress: accountHelpers.isHdWallet({ walletId }),
    })
  })
