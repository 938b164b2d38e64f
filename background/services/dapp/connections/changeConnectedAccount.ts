import type { BackgroundApi } from '@background/api/BackgroundApi'
import type {
  ConnectionAccountInfo,
  DappConnectionStorageType,
} from '@background/dbs/simple/dappConnectionSlots'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

/** The user has chosen another account or network for a connected site. Its open page hears of it. */
export async function changeConnectedAccount({
  backgroundApi: { serviceDApp },
  ...update
}: {
  backgroundApi: BackgroundApi
  origin: string
  accountSelectorNum: number
  updatedAccountInfo: ConnectionAccountInfo
  storageType: DappConnectionStorageType
}): Promise<void> {
  const { origin } = update
  await serviceDApp.updateConnectionSession(update)
  // Before the site asks: it would be given the home screen's account of until now.
  await serviceDApp.syncDappAccountIfPrimaryMode({ origin })
  appEventBus.emit(EAppEventBusNames.DAppConnectUpdate, undefined)
  serviceDApp.notifyDAppAccountsChanged(origin)
  serviceDApp.notifyDAppChainChanged(origin)
}
