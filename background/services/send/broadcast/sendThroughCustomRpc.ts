/*
 * Sends a signed transaction through the node that the user has turned on for its network, and
 * passes on the id only if it belongs to that transaction.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { BroadcastTransactionParams } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import { UnreadableAnswerError } from '@shared/errors'

/** Gives the transaction's id, or nothing where no node of the user's own is turned on. */
export async function sendThroughCustomRpc({
  backgroundApi: { serviceCustomRpc },
  ...params
}: BroadcastTransactionParams & { backgroundApi: BackgroundApi }): Promise<string | undefined> {
  const { accountId, networkId, signedTx } = params
  const customRpcInfo = await serviceCustomRpc.getCustomRpcForNetwork(networkId)
  if (!customRpcInfo?.rpc || !customRpcInfo.enabled) return undefined
  const vault = await vaultFactory.getVault({ accountId, networkId })
  const { txid } = await vault.broadcastTransactionFromCustomRpc({ ...params, customRpcInfo })
  // The node has already answered by now, so this error doesn't mean that nothing was sent.
  if (!vault.verifyTxId({ txid, signedTx })) throw new UnreadableAnswerError('Invalid txid')
  return txid
}
