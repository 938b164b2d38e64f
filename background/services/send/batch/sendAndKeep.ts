import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import type { BroadcastTransactionParams } from '@chains/base/types'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { ReplaceTxInfo } from '@shared/types/replaceTxInfo'
import { SendOutcomeUnknown } from '../broadcast/SendOutcomeUnknown'
import { sendSignedTransaction } from '../broadcast/sendSignedTransaction'
import { findEarlierSend } from './findEarlierSend'
import type { SendMemory, SentTx } from './SendMemory'

/** Sends a transaction that is in the account's history from before it goes out, unless the network refuses it. */
export async function sendAndKeep({
  backgroundApi: { serviceHistory, serviceSend },
  memory: { sendingTxids, sentTxs },
  decodedTx,
  isMaxSend,
  replaceTxInfo,
  ...params
}: BroadcastTransactionParams & {
  backgroundApi: BackgroundApi
  memory: SendMemory
  decodedTx: DecodedTx
  isMaxSend: boolean
  replaceTxInfo?: ReplaceTxInfo
}): Promise<SentTx> {
  const { accountId, networkId, signedTx } = params
  const keep = (data: SentTx) =>
    serviceHistory.saveSendConfirmHistoryTxs({ accountId, networkId, data, replaceTxInfo })
  const { txid } = signedTx

  sendingTxids.add(txid)
  try {
    // Should the app stop before the answer comes, it knows at its next start what to ask for.
    if (txid) await keep({ signedTx, decodedTx: { ...decodedTx, isSending: true } })
    const sentTx = await sendSignedTransaction(params)
    const sent = { signedTx: sentTx, decodedTx: { ...decodedTx, txid: sentTx.txid } }
    sentTxs.push({ ...sent, isMaxSend, replaceTxInfo })
    // It is on its way: from here on nothing may make it look failed.
    await runAndLogFailure('A sent transaction could not be kept', () => keep(sent))
    return sent
  } catch (error) {
    sendingTxids.delete(txid)
    if (error instanceof SendOutcomeUnknown) {
      sentTxs.push({ signedTx, decodedTx, isMaxSend, replaceTxInfo })
      // Who can't be reached needn't be asked again at once: the history does so, as long as the entry is open.
      throw error
    }
    await runAndLogFailure('An unanswered transaction could not be checked', () =>
      serviceSend.settleUnansweredSends({ networkId }),
    )
    const earlier = await findEarlierSend({ decodedTx, isMaxSend, replaceTxInfo, sentTxs, refusal: error })
    if (!earlier) throw error
    return earlier
  } finally {
    sendingTxids.delete(txid)
  }
}
