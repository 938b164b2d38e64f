import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

const { serviceCustomRpc } = backgroundApiProxy
type CustomRpc = Parameters<typeof serviceCustomRpc.addCustomRpc>[0]['customRpc']

/** Some networks are offered only while a node of the user's is turned on. */
const tellSelectors = () => appEventBus.emit(EAppEventBusNames.AddedCustomNetwork, undefined)

/** Rejects when the node doesn't answer for its network. */
export async function saveCustomRpc(
  customRpc: CustomRpc,
  /** Asked once the node has answered. */
  isWanted: () => boolean,
): Promise<void> {
  await serviceCustomRpc.getCustomRpcStatus({ networkId: customRpc.networkId, rpcUrl: customRpc.rpc })
  if (!isWanted()) return
  await serviceCustomRpc.addCustomRpc({ customRpc })
  tellSelectors()
}

export async function switchCustomRpc(change: { networkId: string; enabled: boolean }): Promise<void> {
  await serviceCustomRpc.updateCustomRpcEnabledStatus(change)
  tellSelectors()
}

export async function deleteCustomRpc(customRpc: CustomRpc): Promise<void> {
  await serviceCustomRpc.deleteCustomRpc({ customRpc })
  tellSelectors()
}
