import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { afterPassword } from '../actions/afterPassword'

const { serviceCustomRpc } = backgroundApiProxy
type CustomRpc = Parameters<typeof serviceCustomRpc.addCustomRpc>[0]['customRpc']

/** Some networks are offered only while a node of the user's is turned on. */
const tellSelectors = () => appEventBus.emit(EAppEventBusNames.AddedCustomNetwork, undefined)

/** Answers whether the node was saved. Rejects when it doesn't answer for its network. */
export async function saveCustomRpc(
  customRpc: CustomRpc,
  /** Asked once the node has answered. */
  isWanted: () => boolean,
): Promise<boolean> {
  await serviceCustomRpc.getCustomRpcStatus({ networkId: customRpc.networkId, rpcUrl: customRpc.rpc })
  if (!isWanted()) return false
  return afterPassword(async () => {
    await serviceCustomRpc.addCustomRpc({ customRpc })
    tellSelectors()
  }, EReasonForNeedPassword.NameNode)
}

export async function switchCustomRpc(change: { networkId: string; enabled: boolean }): Promise<void> {
  await serviceCustomRpc.updateCustomRpcEnabledStatus(change)
  tellSelectors()
}

export async function deleteCustomRpc(customRpc: CustomRpc): Promise<void> {
  await serviceCustomRpc.deleteCustomRpc({ customRpc })
  tellSelectors()
}
