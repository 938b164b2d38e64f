import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { askQuestion } from '@kit/utils/askQuestion'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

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
  return tryWithToast(async () => {
    await serviceCustomRpc.addCustomRpc({ customRpc })
    tellSelectors()
  })
}

/** A network that only the user's node answers for goes with it, and nobody follows what waits there. */
async function confirmLoss({ networkId }: { networkId: string }): Promise<boolean> {
  if (!(await serviceCustomRpc.checkHasWaitingPayment({ networkId }).catch(() => false))) return true
  const { formatMessage } = appLocale.intl
  const { name } = await backgroundApiProxy.serviceNetwork.getNetwork({ networkId })
  return askQuestion({
    tone: 'warning',
    icon: 'ErrorOutline',
    title: name,
    description: formatMessage({ id: ETranslations.custom_network_payment_waits }),
    onConfirmText: formatMessage({ id: ETranslations.global_continue }),
  })
}

export async function switchCustomRpc(change: { networkId: string; enabled: boolean }): Promise<void> {
  if (!change.enabled && !(await confirmLoss(change))) return
  await serviceCustomRpc.updateCustomRpcEnabledStatus(change)
  tellSelectors()
}

export async function deleteCustomRpc(customRpc: CustomRpc): Promise<void> {
  if (!(await confirmLoss(customRpc))) return
  const { networkId } = customRpc
  const isAdded = (await serviceCustomRpc.getAllCustomNetworks()).some(({ id }) => id === networkId)
  // Without its node, nobody would answer for it.
  await (isAdded
    ? serviceCustomRpc.deleteCustomNetwork({ networkId })
    : serviceCustomRpc.deleteCustomRpc({ customRpc }))
  tellSelectors()
}
