import type { TransferCreateNetworkParams, TransferHDWallet } from '@shared/types/transferData'

/**
 * Also those that were still getting their first addresses when the backup was made. Where the backup has no accounts, its
 * own list tells their networks: it may lack some.
 */
export function listRestoredAccounts({
  item: { createNetworkParams = [], indexedAccountNames = {} },
  built,
}: {
  item: Pick<TransferHDWallet, 'createNetworkParams' | 'indexedAccountNames'>
  /** From its accounts. */
  built: { createNetworkParams: TransferCreateNetworkParams[] }
}): TransferCreateNetworkParams[] {
  const told = built.createNetworkParams.length > 0 ? built.createNetworkParams : createNetworkParams
  const known = new Set(told.map(({ index }) => index))
  const missing = Object.keys(indexedAccountNames).flatMap((index) =>
    known.has(Number(index)) ? [] : { index: Number(index) },
  )
  const all = [...told, ...missing].toSorted((a, b) => a.index - b.index)
  return all.length > 0 ? all : [{ index: 0 }]
}
