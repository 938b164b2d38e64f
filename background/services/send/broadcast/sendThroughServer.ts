import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { BroadcastTransactionParams } from '@chains/base/types'
import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { ServerApiEnvelope } from '@shared/types/serverApiEnvelope'

/** Gives the transaction's id. */
export async function sendThroughServer({
  backgroundApi: { serviceAccountProfile },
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
  const [client, headers] = await Promise.all([
    serviceAccountProfile.getClient(EServiceEndpointEnum.Wallet),
    serviceAccountProfile._getWalletTypeHeader({ accountId }),
  ])
  const body: ServerRequest<'sendTransaction'> = {
    networkId,
    accountAddress,
    tx: rawTx,
    signature,
    rawTxType,
    disableBroadcast,
    disableAntiMev: disableMev,
    hasEnergyRented: Boolean(rental?.isResourceRentalNeeded && rental.isResourceRentalEnabled),
  }
  const reply = await client.post<ServerApiEnvelope<ServerReply<'sendTransaction'>>>(
    serverCalls.sendTransaction.path,
    body,
    { headers, timeout: getTimeDurationMs({ seconds: 10 }) },
  )
  return reply.data.data.result
}
