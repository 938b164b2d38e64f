/*
 * Turns what the journal and the server know of an approval's transaction into its status, txId
 * and block number. The journal is asked only with an accountAddress, and whatever it answers
 * settles the status. Without an outcome, fetchTxState decides, and a state that is neither
 * SUCCESS nor FAILED stays PENDING. Errors from these two questions reach the caller, while a
 * failed block lookup does not.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { ESwapApproveTransactionStatus, ESwapTxHistoryStatus } from '@shared/enums/swap'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { SwapApprovingTransaction } from '@shared/types/swapApprovingTransaction'

const { CANCEL, FAILED, PENDING, SUCCESS } = ESwapApproveTransactionStatus

type ApprovalState = Pick<SwapApprovingTransaction, 'status' | 'txId' | 'blockNumber'>

/** The payments' journal is the judge. The server is asked about what the journal doesn't know, and for the block. */
export async function fetchApprovalState({
  backgroundApi,
  accountAddress,
  ...tx
}: {
  backgroundApi: BackgroundApi
  networkId: string
  txId: string
  accountAddress?: string
}): Promise<ApprovalState> {
  const { serviceJournal, serviceSwap } = backgroundApi
  const outcome = accountAddress ? await serviceJournal.getTxOutcome({ ...tx, accountAddress }) : undefined
  if (!outcome) {
    const { state, blockNumber } = await serviceSwap.fetchTxState(tx)
    if (state === ESwapTxHistoryStatus.SUCCESS) return { status: SUCCESS, txId: tx.txId, blockNumber }
    return state === ESwapTxHistoryStatus.FAILED
      ? { status: FAILED, txId: undefined }
      : { status: PENDING, txId: tx.txId }
  }
  // The journal's txId replaces the one that was asked about, since a transaction that was sped up
  // goes on under another id.
  const { state, txId } = outcome
  if (state === 'waiting') return { status: PENDING, txId }
  if (state !== 'succeeded') return { status: state === 'cancelled' ? CANCEL : FAILED, txId: undefined }
  const blockNumber = await fetchBlockNumber()
  return { status: SUCCESS, txId, blockNumber }

  /** It only spares the next quote a node that is behind. */
  async function fetchBlockNumber(): Promise<number | undefined> {
    const request = backgroundApi.callServer(
      'fetchSwapState',
      { networkId: tx.networkId, txId },
      { timeout: getTimeDurationMs({ seconds: 3 }) },
    )
    // A failure or the timeout of 3 seconds leaves blockNumber undefined, so that a success is
    // still reported.
    return (await request.catch(() => null))?.blockNumber
  }
}
