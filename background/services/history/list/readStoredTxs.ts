/*
 * Reads the confirmed and the pending entries of the given accounts from the local database and
 * makes one list of them.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { arrangeLocalTxs } from '@background/dbs/simple/arrangeLocalTxs'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { ApiAccount } from '../../account/queries/ApiAccount'
import { mergeHistoryTxs } from './mergeHistoryTxs'

/** What this device keeps of several accounts: pending entries first, then the others, newest first. */
export async function readStoredTxs({
  backgroundApi: {
    simpleDb: { localHistory },
  },
  accounts,
  tokenIdOnNetwork,
}: {
  backgroundApi: BackgroundApi
  accounts: ApiAccount[]
  tokenIdOnNetwork?: string
}): Promise<AccountHistoryTx[]> {
  // One transaction may turn up in both lists; mergeHistoryTxs then drops the pending entry.
  // Without tokenIdOnNetwork, as getAccountsLocalHistoryTxs calls it, no token is singled out.
  const lists = await Promise.all([
    localHistory.getAccountsLocalHistoryConfirmedTxs(accounts),
    localHistory.getAccountsLocalHistoryPendingTxs(accounts),
  ])
  return mergeHistoryTxs(arrangeLocalTxs({ txs: lists.flat(), tokenIdOnNetwork }))
}
