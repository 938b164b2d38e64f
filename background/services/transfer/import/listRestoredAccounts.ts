import type { TransferCreateNetworkParams, TransferHDWallet } from '@shared/types/transferData'

/** Also those that were still getting their first addresses when the backup was made. */
export function listRestoredAccounts({
  createNetworkParams = [],
  indexedAccountNames = {},
}: Pick<TransferHDWallet, 'createNetworkParams' | 'indexedAccountNames'>): TransferCreateNetworkParams[] {
  const known = new Set(createNetworkParams.map(({ index }) => index))
  const missing = Object.keys(indexedAccountNames).flatMap((index) =>
    known.has(Number(index)) ? [] : { index: Number(index) },
  )
  const all = [...createNetworkParams, ...missing].toSorted((a, b) => a.index - b.index)
  return all.length > 0 ? all : [{ index: 0 }]
}
