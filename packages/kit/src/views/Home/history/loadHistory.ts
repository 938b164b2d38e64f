/*
 * Loads the history of the home account, either from local records or through the network. Both
 * ways first list the derived accounts, ask for all of them at the same time and join the answers.
 * If one request fails, the whole call does.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { sortHistoryTxsByTime } from '@chains/display'
import { listDerivedAccounts } from '@kit/hooks/homeAccount/listDerivedAccounts'
import type { HomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import type { HistoryFilter } from '@kit/hooks/useHistoryFilter'
import { HISTORY_PAGE_SIZE } from '@shared/constants/history'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

type HistoryQuery = { account: HomeAccount; filter: HistoryFilter }

const { serviceHistory } = backgroundApiProxy

/**
 * A single list passes through in the order and length it came in. Several are sorted together and
 * cut to one page.
 */
const join = (lists: AccountHistoryTx[][]): AccountHistoryTx[] =>
  lists.length === 1 ? lists[0] : sortHistoryTxsByTime({ txs: lists.flat() }).slice(0, HISTORY_PAGE_SIZE)

/** What this device knows, at once. */
export async function readKnownHistory({ account, filter }: HistoryQuery): Promise<AccountHistoryTx[]> {
  const accounts = await listDerivedAccounts(account)
  return join(
    await Promise.all(
      accounts.map((one) => serviceHistory.getAccountsLocalHistoryTxs({ ...one, ...filter })),
    ),
  )
}

/**
 * One account is enough to raise a flag: if one of two is unanswered, isUnanswered is true and the
 * other's entries still come along. Where address maps share a key, the last account's entry wins.
 */
export async function fetchHistory({ account, filter }: HistoryQuery) {
  const accounts = await listDerivedAccounts(account)
  const pages = await Promise.all(
    accounts.map((one) => serviceHistory.fetchAccountHistory({ ...one, ...filter })),
  )
  return {
    txs: join(pages.map(({ txs }) => txs)),
    isUnanswered: pages.some(({ isUnanswered = false }) => isUnanswered),
    untoldNetworkIds: [...new Set(pages.flatMap(({ untoldNetworkIds = [] }) => untoldNetworkIds))],
    hasMore: pages.some(({ hasMore }) => hasMore),
    addressMap: Object.assign({}, ...pages.map(({ addressMap }) => addressMap)),
  }
}
