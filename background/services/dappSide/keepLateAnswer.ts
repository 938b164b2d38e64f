import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { JsonRpcRecord } from '@walletconnect/types'
import { isRefusedByPeer } from './peerErrors'
import { parseSendTransactionParams } from './peerRequests'

/** A payment that nobody waits for any more gets its entry in the history, unless it was refused. */
export async function keepLateAnswer({
  backgroundApi: { serviceJournal, simpleDb },
  accounts,
  request,
  response,
}: {
  backgroundApi: BackgroundApi
  accounts: { id: string }[]
  /** As the other wallet got it. */
  request: { request: { params: unknown } }
  response: NonNullable<JsonRpcRecord['response']>
}): Promise<void> {
  const asked = JSON.stringify(request.request.params)
  const isAwaited = (uuid: string) =>
    [...serviceJournal.startingSends].some(({ unsignedTx }) => unsignedTx.uuid === uuid)
  for (const { id: accountId } of accounts) {
    const payments = await simpleDb.askedPayments.getOfAccount({ accountId })
    const payment = payments.find(
      ({ signedTx }) => JSON.stringify(parseSendTransactionParams({ unsignedTx: signedTx }).params) === asked,
    )
    if (!payment || isAwaited(payment.uuid)) continue
    if ('error' in response) {
      if (!isRefusedByPeer(response.error)) continue
    } else {
      const txid = String(response.result)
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
