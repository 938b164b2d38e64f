import type { DecodedTxAction } from '@shared/types/decodedTx'

/** Who gets the most where all that a transaction does is to pay. */
export function findOnlyPayee(actions: DecodedTxAction[]): string | undefined {
  const transfers = actions.map(({ assetTransfer }) => assetTransfer)
  const isPaid = transfers.every((transfer) => transfer && transfer.receives.length === 0)
  const payments = transfers.flatMap((transfer) => transfer?.sends ?? []).filter(({ isOwn }) => !isOwn)
  return isPaid ? payments[0]?.to : undefined
}
