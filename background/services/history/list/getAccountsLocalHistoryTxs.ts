/*
 * Turns what is stored for an account into a list ready to show. The accounts are resolved first,
 * then their entries are read and merged, and filter, payout marks and network logos follow in
 * that order.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { filterHistoryTxs } from '@chains/display/history/filterHistoryTxs'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { addNetworkLogos } from './addNetworkLogos'
import { getHistoryAccounts } from './getHistoryAccounts'
import { markPayouts } from './markPayouts'
import { readStoredTxs } from './readStoredTxs'

export type HistoryFilter = Omit<Parameters<typeof filterHistoryTxs>[0], 'txs'>

/** The account's history as far as this device knows it, at once. */
export async function getAccountsLocalHistoryTxs({
  backgroundApi,
  accountId,
  networkId,
  excludeTestNetwork,
  ...filter
}: HistoryFilter & {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  excludeTestNetwork?: boolean
}): Promise<AccountHistoryTx[]> {
  const query = { accountId, networkId, excludeTestNetwork }
  const accounts = await getHistoryAccounts({ ...query, backgroundApi })
  // The filter has to run before markPayouts, which looks for bridges in the list it is given: a
  // payout whose bridge entry was filtered out keeps its label.
  const txs = filterHistoryTxs({ ...filter, txs: await readStoredTxs({ backgroundApi, accounts }) })
  return addNetworkLogos({ backgroundApi, networkId, txs: markPayouts(txs) })
}
