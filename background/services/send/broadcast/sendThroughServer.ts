/*
 * Sends a signed transaction to the server in one request and passes on the id as the server gives
 * it, without comparing it with the transaction.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { BroadcastTransactionParams } from '@chains/base/types'
import type { ServerRequest } from '@shared/endpoints/serverCalls'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

/** Gives the transaction's id. */
export async function sendThroughServer({
  backgroundApi: { callServer },
  disableBroadcast,
  accountId,
  networkId,
  accountAddress,
  signedTx: { rawTx, disableMev },
  signature,
  rawTxType,
  tronResourceRentalInfo: rental,
}: BroadcastTransactionParams & {
  backgroundApi: BackgroundApi
  /** Another node has it already: the server only records it. */
  disableBroadcast?: true
}): Promise<string> {
  // hasEnergyRented is true only if a rental is both needed and enabled; without rental info it is
  // false.
  const request: ServerRequest<'sendTransaction'> = {
    networkId,
    accountAddress,
    tx: rawTx,
    signature,
    rawTxType,
    disableBroadcast,
    disableAntiMev: disableMev,
    hasEnergyRented: Boolean(rental?.isResourceRentalNeeded && rental.isResourceRentalEnabled),
  }
  // A request cut off here may still have arrived.
  const timeout = getTimeDurationMs({ seconds: 10 })
  return (await callServer('sendTransaction', request, { accountId, timeout })).result
}
