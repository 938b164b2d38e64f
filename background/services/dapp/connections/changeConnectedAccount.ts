/*
 * Writes the user's choice into the site's slot and only then sends word of it, so whoever reads
 * the connection on hearing the news finds the new account.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type {
  ConnectionAccountInfo,
  DappConnectionStorageType,
} from '@background/dbs/simple/dappConnectionSlots'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { changeAheadOfHome } from '../primaryAccount/syncDappAccountIfPrimaryMode'

/** The user has chosen another account or network for a connected site. Its open page hears of it. */
export async function changeConnectedAccount({
  backgroundApi,
  ...update
}: {
  backgroundApi: BackgroundApi
  origin: string
  accountSelectorNum: number
  updatedAccountInfo: ConnectionAccountInfo
  storageType: DappConnectionStorageType
}): Promise<void> {
  const { origin, storageType } = update
  const { serviceDApp } = backgroundApi
  await changeAheadOfHome({
    backgroundApi,
    origin,
    storageType,
    // Passed as a function, so changeAheadOfHome determines when the slot is written.
    change: () => serviceDApp.updateConnectionSession(update),
  })
  appEventBus.emit(EAppEventBusNames.DAppConnectUpdate, undefined)
  // Both messages go out, since one choice can change the account, the chain or both.
  serviceDApp.notifyDAppAccountsChanged(origin)
  serviceDApp.notifyDAppChainChanged(origin)
}
