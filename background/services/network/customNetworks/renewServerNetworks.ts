/*
 * Fetches the EVM networks from the wallet server, stores those that pass the sorting, and removes
 * the custom networks that they or presets replace. The fetch comes before any write, so if it
 * fails the stored lists stay as they were. The cache is cleared only after all the changes, and
 * an event follows if the stored ids differ from before.
 */
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { BackgroundApi } from '../../../api/BackgroundApi'
import { sortOutServerNetworks } from './sortOutServerNetworks'

/** Screens wait for the list of a local server, which answers soon or not at all. */
const LOCAL_TIMEOUT_MS = 5000
const noticeMs = getTimeDurationMs({ seconds: 20 })

/**
 * Compares by id and order only: a network that was merely renamed counts as no change, while the
 * same networks in another order count as one.
 */
const listIds = (networks: ServerNetwork[]) => networks.map(({ id }) => id).join()

/** Stores the server's list. The user's own networks make way for what the server now serves, and their nodes stay. */
export async function renewServerNetworks(backgroundApi: BackgroundApi): Promise<ServerNetwork[]> {
  const { callServer, simpleDb, serviceApp, serviceCustomRpc, serviceNetwork } = backgroundApi
  const { isLocalStart } = serviceCustomRpc
  defaultLogger.account.wallet.fetchNetworkFromServer()
  const timeout = isLocalStart ? LOCAL_TIMEOUT_MS : undefined
  const serverNetworks = await callServer('fetchNetworks', { onlyEvmNetworks: true }, { timeout })
  const { keptNetworks, replacedIds } = sortOutServerNetworks({
    serverNetworks,
    customNetworks: await simpleDb.customNetwork.getAllCustomNetworks(),
    isLocalStart,
  })
  // Must be read before the upsert below, since the old ids are needed for the comparison at the
  // end.
  const { networks: knownNetworks } = await simpleDb.serverNetwork.getAllServerNetworks()
  await simpleDb.serverNetwork.upsertServerNetworks({ networkInfos: keptNetworks })
  for (const networkId of replacedIds) {
    // The name and the node are read before the deletion, because the notice needs both.
    const { name: network } = (await simpleDb.customNetwork.getCustomNetwork({ networkId })) ?? {}
    const customRpc = await serviceCustomRpc.getCustomRpcForNetwork(networkId)
    await serviceCustomRpc.deleteCustomNetwork({ networkId, replaceByServerNetwork: true })
    // The notice is only for networks where an enabled node of the user's was in use. The others
    // are replaced silently.
    if (!network || !customRpc?.enabled) continue
    // Until now, only that node knew whose accounts these are.
    const title = appLocale.intl.formatMessage({ id: ETranslations.custom_network_served }, { network })
    serviceApp.showToast({ method: 'message', title, duration: noticeMs })
  }
  // Comes before the event, so that a listener which reloads the networks gets the new list and
  // not the cached one.
  serviceNetwork.clearAllNetworksCache()
  if (listIds(knownNetworks) !== listIds(keptNetworks)) {
    appEventBus.emit(EAppEventBusNames.AddedCustomNetwork, undefined)
  }
  defaultLogger.account.wallet.insertServerNetwork(keptNetworks)
  return keptNetworks
}
