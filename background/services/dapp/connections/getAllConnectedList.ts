/*
 * Reads the stored connections once, disconnects the WalletConnect ones whose session is over, and
 * describes the others with the networks that each slot can go to. One set of active topics
 * decides both what is disconnected and what is left out of the list.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { DappConnectionStorageType } from '@background/dbs/simple/dappConnectionSlots'
import type { DappConnectionItem } from '@background/dbs/simple/entities/SimpleDbEntityDappConnection'
import { newestFirst } from '@shared/helpers/readPastTime'
import { withOwnNetwork } from './withOwnNetwork'

export type ConnectedSiteItem = DappConnectionItem & {
  storageType: DappConnectionStorageType
  /** By slot: where the site's account can go. */
  availableNetworksMap: Record<number, { networkIds: string[] }>
}

/** The newest first. */
export async function getAllConnectedList({
  backgroundApi,
}: {
  backgroundApi: BackgroundApi
}): Promise<ConnectedSiteItem[]> {
  const { serviceDApp, serviceNetwork, serviceWalletConnect, simpleDb } = backgroundApi
  const data = (await simpleDb.dappConnection.getRawData())?.data
  const walletConnect = data?.walletConnect ?? {}
  // Without WalletConnect connections the sessions aren't asked for, and an empty object stands
  // for them.
  const hasSessions = Object.keys(walletConnect).length > 0
  // Unknown as long as they can't be read: then all connections stay.
  const sessions = hasSessions ? await serviceWalletConnect.getActiveSessions().catch(() => undefined) : {}
  // Undefined stays undefined, for unknown. An empty object becomes an empty set, which means that
  // no session is active.
  const activeTopics = sessions && new Set(Object.keys(sessions))
  if (activeTopics) await serviceDApp.disconnectInactiveSessions(walletConnect, activeTopics)

  const findNetworkIds = async ({ impl, topic }: { impl: string; topic?: string }) => {
    // A session has its own limits on networks, so it is asked by topic. Injected sites, and
    // sessions that couldn't be read, get the networks of the chain family.
    if (topic && sessions) return serviceWalletConnect.getAvailableNetworkIds({ topic, impl })
    return (await serviceNetwork.getNetworkIdsByImpls({ impls: [impl] })).networkIds
  }
  const describe = async (storageType: DappConnectionStorageType, item: DappConnectionItem) => {
    const topic = storageType === 'walletConnect' ? item.walletConnectTopic : undefined
    const slots = Object.entries(item.connectionMap).map(async ([num, account]) => {
      const networkIds = await findNetworkIds({ impl: account.networkImpl, topic })
      return [num, { networkIds: withOwnNetwork({ networkIds, account }) }]
    })
    return { ...item, storageType, availableNetworksMap: Object.fromEntries(await Promise.all(slots)) }
  }
  // The data was read before the cleanup and can still hold ended connections, so the filter
  // applies the same rule again. With topics a and b stored and only b active, a is disconnected
  // and b alone is listed.
  const items = await Promise.all([
    ...Object.values(data?.injectedProvider ?? {}).map((item) => describe('injectedProvider', item)),
    ...Object.values(walletConnect)
      .filter(({ walletConnectTopic: topic }) => !activeTopics || (topic && activeTopics.has(topic)))
      .map((item) => describe('walletConnect', item)),
  ])
  return items.toSorted(newestFirst(({ updatedAt }) => updatedAt))
}

/** Sessions that ended while the app was closed. */
export async function disconnectInactiveSessions({
  backgroundApi: { serviceDApp },
  connections,
  activeTopics,
}: {
  backgroundApi: BackgroundApi
  connections: Record<string, DappConnectionItem>
  activeTopics: ReadonlySet<string>
}): Promise<void> {
  // A connection without a topic belongs to no session and counts as ended.
  const ended = Object.values(connections).filter(
    ({ walletConnectTopic: topic }) => !topic || !activeTopics.has(topic),
  )
  // One site that fails to disconnect neither stops the others nor keeps the list from being
  // returned.
  await Promise.allSettled(
    ended.map(({ origin }) => serviceDApp.disconnectWebsite({ origin, storageType: 'walletConnect' })),
  )
}
