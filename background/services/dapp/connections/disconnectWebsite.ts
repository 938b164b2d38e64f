/*
 * Ends connections between sites and the wallet: a single one, the one that stands in the way of a
 * new one, or all of them. The latter two look up the stored origins and call the service's
 * disconnectWebsite for each, so that ending the session and telling the app and the site stay in
 * one place.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import type { DappConnectionStorageType } from '@background/dbs/simple/dappConnectionSlots'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { defaultLogger } from '@shared/logger/defaultLogger'

/** Beside the caller's work: it takes a minute where the site can't be reached. */
export const endSession = ({
  backgroundApi: { serviceWalletConnect },
  topic,
}: {
  backgroundApi: BackgroundApi
  topic: string
}): void =>
  void runAndLogFailure('A WalletConnect session could not be ended', () =>
    serviceWalletConnect.walletConnectDisconnect(topic),
  )

export async function disconnectWebsite({
  backgroundApi,
  origin,
  storageType,
  beforeConnect = false,
  entry,
}: {
  backgroundApi: BackgroundApi
  origin: string
  storageType: DappConnectionStorageType
  /** Another connection takes its place: the site hears of that one. */
  beforeConnect?: boolean
  /** Where the user did it. */
  entry?: string
}): Promise<void> {
  const {
    serviceDApp,
    simpleDb: { dappConnection },
  } = backgroundApi
  // Read before the deletion, which takes the topic away with the connection. Without a topic
  // there is no session to end.
  const topic = (await dappConnection.getRawData())?.data[storageType][origin]?.walletConnectTopic
  await dappConnection.deleteConnection(origin, storageType)
  if (topic) endSession({ backgroundApi, topic })
  appEventBus.emit(EAppEventBusNames.DAppConnectUpdate, undefined)
  // A lasting disconnect also refuses the site's requests; ahead of a new connection they are left
  // alone.
  if (!beforeConnect) {
    serviceDApp.refuseSiteRequests(origin)
    serviceDApp.notifyDAppAccountsChanged(origin)
  }
  // Only calls that name a place are logged, so the two functions below leave no entry.
  if (entry) {
    defaultLogger.discovery.dapp.disconnect({
      dappDomain: origin,
      disconnectType: storageType === 'walletConnect' ? 'WalletConnect' : 'Injected',
      disconnectFrom: entry,
    })
  }
}

/** A site has connections of one kind only. */
export async function deleteExistSessionBeforeConnect({
  backgroundApi: { serviceDApp, simpleDb },
  origin,
  storageType,
}: {
  backgroundApi: BackgroundApi
  origin: string
  storageType: DappConnectionStorageType
}): Promise<void> {
  const data = (await simpleDb.dappConnection.getRawData())?.data
  // An injected connection that follows an injected one deletes nothing here. A new WalletConnect
  // session also displaces an older WalletConnect connection of the site, whose session is then
  // ended.
  if (storageType === 'walletConnect' && data?.injectedProvider[origin]) {
    await serviceDApp.disconnectWebsite({ origin, storageType: 'injectedProvider', beforeConnect: true })
  } else if (data?.walletConnect[origin]) {
    await serviceDApp.disconnectWebsite({ origin, storageType: 'walletConnect', beforeConnect: true })
  }
}

/** For good, also on the pages that are open. */
export async function disconnectAllWebsites({
  backgroundApi: { serviceDApp, simpleDb },
}: {
  backgroundApi: BackgroundApi
}): Promise<void> {
  const data = (await simpleDb.dappConnection.getRawData())?.data
  for (const storageType of ['injectedProvider', 'walletConnect'] as const) {
    // Object.keys makes a list of its own, so deleting connections doesn't disturb the loop.
    for (const origin of Object.keys(data?.[storageType] ?? {})) {
      await serviceDApp.disconnectWebsite({ origin, storageType })
    }
  }
}
