import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { JsonRpcRecord } from '@walletconnect/types'
import { isRefusedByPeer } from './peerErrors'
import { parseSendTransactionParams, readTxid } from './peerRequests'

/** A payment that nobody waits for any more gets its entry in the history, unless it was refused. */
export async function keepLateAnswer({
  backgroundApi: { serviceJournal, simpleDb },
  accounts,
  id: requestId,
  request,
  response,
}: {
  backgroundApi: BackgroundApi
  accounts: { id: string }[]
  /** Made of the time at which it was asked, in microseconds. */
  id: number
  /** As the other wallet got it. */
  request: { request: { params: unknown } }
  response: NonNullable<JsonRpcRecord['response']>
}): Promise<void> {
  const asked = JSON.stringify(request.request.params)
  const isAwaited = (uuid: string) =>
    [...serviceJournal.startingSends].some(({ unsignedTx }) => unsignedTx.uuid === uuid)
  for (const { id: accountId } of accounts) {
    const payments = await simpleDb.askedPayments.getOfAccount({ accountId })
    // Of two that pay the same, the one that was just being asked for.
    const payment = payments.findLast(
      ({ signedTx, askedAt }) =>
        askedAt <= requestId / 1000 &&
        JSON.stringify(parseSendTransactionParams({ unsignedTx: signedTx }).params) === asked,
    )
    if (!payment || isAwaited(payment.uuid)) continue
    if ('error' in response) {
      if (!isRefusedByPeer(response.error)) continue
    } else {
      const txid = readTxid(response.result)
      if (!txid) continue
      const { signedTx, decodedTx, replaceTxInfo, networkId } = payment
      await serviceJournal.keepSentElsewhere({
        accountId,
        networkId,
        replaceTxInfo,
        signedTx: { ...signedTx, txid },
        decodedTx: { ...decodedTx, txid },
      })
    }
    await simpleDb.askedPayments.remove(payment)
  }
}
