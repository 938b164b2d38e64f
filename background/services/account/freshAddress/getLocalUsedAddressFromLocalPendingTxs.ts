import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

/** Every address that the transactions take coins from or send them to. */
export function getLocalUsedAddressFromLocalPendingTxs(pendingTxs: AccountHistoryTx[]): string[] {
  const transfers = pendingTxs
    .flatMap(({ decodedTx: { actions, outputActions = [] } }) => [...actions, ...outputActions])
    .flatMap(({ assetTransfer }) => [...(assetTransfer?.sends ?? []), ...(assetTransfer?.receives ?? [])])
  const addresses = transfers.flatMap(({ from, to }) => [from, to]).filter(Boolean)
  return [...new Set(addresses)]
}
