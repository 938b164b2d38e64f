/*
 * Stores the accounts a site may see, then tells the app and the site. The older session is
 * dropped first and the new one is written through changeAheadOfHome; the update event, the record
 * of the site and the delayed notices to the page come only after that, so a rejected write
 * announces nothing. recordConnectedSite takes just the origin and accounts, and is also used when
 * a single slot changes.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import type {
  ConnectionAccountInfo,
  DappConnectionStorageType,
} from '@background/dbs/simple/dappConnectionSlots'
import { KelvraLocalError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { setTimeoutPromised } from '@shared/helpers/timingHelpers'
import { changeAheadOfHome } from '../primaryAccount/syncDappAccountIfPrimaryMode'

/** The user has let a site see these accounts. */
export async function saveConnectionSession({
  backgroundApi,
  origin,
  accountsInfo,
  storageType,
  walletConnectTopic,
}: {
  backgroundApi: BackgroundApi
  origin: string
  accountsInfo: ConnectionAccountInfo[]
  storageType: DappConnectionStorageType
  walletConnectTopic?: string
}): Promise<void> {
  const { serviceDApp, serviceDiscovery, simpleDb } = backgroundApi
  // Checked before the delete below, so a call without a topic leaves the existing session as it
  // was.
  if (storageType === 'walletConnect' && !walletConnectTopic) {
    throw new KelvraLocalError('walletConnectTopic is required')
  }
  await serviceDApp.deleteExistSessionBeforeConnect({ origin, storageType })
  const imageURL = await serviceDiscovery.buildWebsiteIconUrl(origin)
  // A function rather than a started write: changeAheadOfHome gets to place it among its own
  // steps.
  const connect = () =>
    simpleDb.dappConnection.upsertConnection({
      origin,
      accountsInfo,
      imageURL,
      // Else the site would go on with the account that the user had chosen before, even if that is gone.
      replaceExistAccount: false,
      storageType,
      walletConnectTopic,
    })
  await changeAheadOfHome({ backgroundApi, origin, storageType, change: connect })
  appEventBus.emit(EAppEventBusNames.DAppConnectUpdate, undefined)
  await recordConnectedSite({ backgroundApi, origin, accountsInfo })
  // Not awaited, so the caller doesn't wait out the 300 ms.
  void setTimeoutPromised(() => {
    serviceDApp.notifyDAppAccountsChanged(origin)
    // Until now, the site was told the chain on which it would begin.
    serviceDApp.notifyDAppChainChanged(origin)
  }, 300)
}

export async function recordConnectedSite({
  backgroundApi: { serviceSignature },
  origin,
  accountsInfo,
}: {
  backgroundApi: BackgroundApi
  origin: string
  accountsInfo: ConnectionAccountInfo[]
}): Promise<void> {
  const items = accountsInfo.map(({ networkId = '', address }) => ({ networkId, address }))
  await runAndLogFailure('A connected site could not be recorded', () =>
    serviceSignature.addConnectedSite({ url: origin, items }),
  )
}
