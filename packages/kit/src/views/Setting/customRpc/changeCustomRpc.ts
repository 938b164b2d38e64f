import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

const { serviceCustomRpc } = backgroundApiProxy
type CustomRpc = Parameters<typeof serviceCustomRpc.addCustomRpc>[0]['customRpc']

/** Some networks are offered only while the user has a node for them. */
const tellSelectors = () => appEventBus.emit(EAppEventBusNames.AddedCustomNetwork, undefined)

/** Rejects when the node doesn't answer for its network. */
export async function saveCustomRpc(customRpc: CustomRpc): Promise<void> {
  await serviceCustomRpc.getCustomRpcStatus({ networkId: customRpc.networkId, rpcUrl: customRpc.rpc })
  await serviceCustomRpc.addCustomRpc({ customRpc })
  tellSelectors()
}

export async function deleteCustomRpc(customRpc: CustomRpc): Promise<void> {
  await serviceCustomRpc.deleteCustomRpc({ customRpc })
  tellSelectors()
}
