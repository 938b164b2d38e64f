/*
 * Tells the state of one transaction by asking about all that the account has pending, then
 * picking its own from the answer. The caller brings fetchStates and so decides how long answers
 * are kept.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { EBtcF2poolReplaceState } from '@shared/enums/decodedTx'
import type { fetchReplaceStates } from './fetchReplaceStates'
import { getApiAccount } from '../../account/queries/getApiAccount'

const { NOT_ACCELERATED, ACCELERATED_PENDING, ACCELERATED_CONFIRMED } = EBtcF2poolReplaceState

/** Whether the accelerator has taken up a transaction. One question for all that are pending serves them all. */
export async function getReplaceInfoForBtc({
  backgroundApi,
  fetchStates,
  accountId,
  networkId,
  txid,
}: {
  backgroundApi: BackgroundApi
  fetchStates: (params: { txids: string[] }) => ReturnType<typeof fetchReplaceStates>
  accountId: string
  networkId: string
  txid: string
}): Promise<EBtcF2poolReplaceState> {
  const account = await getApiAccount({ backgroundApi, accountId, networkId })
  const pendingTxs = await backgroundApi.simpleDb.localHistory.getAccountLocalHistoryPendingTxs(account)
  // The question doesn't depend on txid, so each pending transaction asks the same one.
  const states = await fetchStates({ txids: pendingTxs.map(({ decodedTx }) => decodedTx.txid) })
  // A state that is missing or unfamiliar counts as NOT_ACCELERATED, also for a txid that isn't
  // pending.
  return (
    [ACCELERATED_PENDING, ACCELERATED_CONFIRMED].find((state) => state === states[txid]) ?? NOT_ACCELERATED
  )
}
