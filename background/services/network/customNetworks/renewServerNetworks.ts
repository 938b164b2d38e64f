import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerReply } from '@shared/endpoints/serverCalls'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { ServerApiEnvelope } from '@shared/types/serverApiEnvelope'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { BackgroundApi } from '../../../api/BackgroundApi'
import { sortOutServerNetworks } from './sortOutServerNetworks'

/** Screens wait for the list of a local server, which answers soon or not at all. */
const LOCAL_TIMEOUT_MS = 5000

const listIds = (networks: ServerNetwork[]) => networks.map(({ id }) => id).join()

/** Stores the server's list. The user's own networks make way for what the server now serves. */
export async function renewServerNetworks(backgroundApi: BackgroundApi): Promise<ServerNetwork[]> {
  const { simpleDb, serviceCustomRpc, serviceNetwork } = backgroundApi
  const { isLocalStart } = serviceCustomRpc
  defaultLogger.account.wallet.fetchNetworkFromServer()
  const client = await serviceCustomRpc.getClient(EServiceEndpointEnum.Wallet)
  const reply = await client.get<ServerApiEnvelope<ServerReply<'fetchNetworks'>>>(
    serverCalls.fetchNetworks.path,
    { params: { onlyEvmNetworks: true }, timeout: isLocalStart ? LOCAL_TIMEOUT_MS : undefined },
  )
  const { keptNetworks, replacedIds } = sortOutServerNetworks({
    serverNetworks: reply.data.data,
    customNetworks: await simpleDb.customNetwork.getAllCustomNetworks(),
    isLocalStart,
  })
  const { networks: knownNetworks } = await simpleDb.serverNetwork.getAllServerNetworks()
  await simpleDb.serverNetwork.upsertServerNetworks({ networkInfos: keptNetworks })
  for (const networkId of replacedIds) {
    await serviceCustomRpc.deleteCustomNetwork({ networkId, replaceByServerNetwork: true })
  }
  serviceNetwork.clearAllNetworksCache()
  if (listIds(knownNetworks) !== listIds(keptNetworks)) {
    appEventBus.emit(EAppEventBusNames.AddedCustomNetwork, undefined)
  }
  defaultLogger.account.wallet.insertServerNetwork(keptNetworks)
  return keptNetworks
}
