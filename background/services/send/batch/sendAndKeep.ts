import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import type { BroadcastTransactionParams } from '@chains/vaults/base/types'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { ReplaceTxInfo } from '@shared/types/replaceTxInfo'
import type { SignedTx } from '@shared/types/signedTx'
import { sendSignedTransaction } from '../broadcast/sendSignedTransaction'
import { findEarlierSend } from './findEarlierSend'

type SentTx = { signedTx: SignedTx; decodedTx: DecodedTx }

/** Sends a transaction that is in the account's history from before it goes out, unless the network refuses it. */
export async function sendAndKeep({
  backgroundApi,
  sendingTxids,
  decodedTx,
  replaceTxInfo,
  ...params
}: BroadcastTransactionParams & {
  backgroundApi: BackgroundApi
  /** Lists the transaction while it is being sent. */
  sendingTxids: Set<string>
  decodedTx: DecodedTx
  replaceTxInfo?: ReplaceTxInfo
}): Promise<SentTx> {
  const { serviceHistory, serviceSend } = backgroundApi
  const { accountId, networkId, accountAddress, signedTx } = params
  const keep = (data: SentTx) =>
    serviceHistory.saveSendConfirmHistoryTxs({ accountId, networkId, data, replaceTxInfo })
  const { txid } = signedTx

  sendingTxids.add(txid)
  try {
    // Should the app stop before the answer comes, it knows at its next start what to ask for.
    if (txid) await keep({ signedTx, decodedTx: { ...decodedTx, isSending: true } })
    const sentTx = await sendSignedTransaction(params)
    const sent = { signedTx: sentTx, decodedTx: { ...decodedTx, txid: sentTx.txid } }
    // It is on its way: from here on nothing may make it look failed.
    await runAndLogFailure('A sent transaction could not be kept', () => keep(sent))
    return sent
  } catch (error) {
    sendingTxids.delete(txid)
    await runAndLogFailure('An unanswered transaction could not be checked', () =>
      serviceSend.settleUnansweredSends({ networkId }),
    )
    if (replaceTxInfo) throw error
    const earlierTx = await findEarlierSend({ backgroundApi, decodedTx, accountAddress }).catch(
      () => undefined,
    )
    if (!earlierTx) throw error
    return { signedTx: { ...signedTx, txid: earlierTx.txid, rawTx: '' }, decodedTx: earlierTx }
  } finally {
    sendingTxids.delete(txid)
  }
}
