import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import type { BroadcastTransactionParams } from '@chains/base/types'
import { refuseUnanswered } from '../../network/customNetworks/refuseUnanswered'
import { sendThroughCustomRpc } from './sendThroughCustomRpc'
import { sendThroughServer } from './sendThroughServer'

/** One attempt to send, through the user's own node where one is turned on. Gives the transaction's id. */
export async function broadcastTransaction(
  params: BroadcastTransactionParams & { backgroundApi: BackgroundApi },
): Promise<string> {
  const txid = await sendThroughCustomRpc(params)
  if (!txid) {
    await refuseUnanswered(params)
    return sendThroughServer(params)
  }
  // It is on its way. To call it failed, because the server can't record it, would invite to pay once more.
  void runAndLogFailure('The server could not record a transaction', () =>
    sendThroughServer({ ...params, disableBroadcast: true }),
  )
  return txid
}
