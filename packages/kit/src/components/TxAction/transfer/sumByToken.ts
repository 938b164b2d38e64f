import { sumAmounts } from '@chains/display/actions/sumAmounts'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'

/** One entry for each token, in the order in which they first come. */
export function sumByToken(transfers: DecodedTxTransferInfo[]): DecodedTxTransferInfo[] {
  const groups = new Map<string, DecodedTxTransferInfo[]>()
  for (const transfer of transfers) {
    const group = groups.get(transfer.tokenIdOnNetwork)
    if (group) group.push(transfer)
    else groups.set(transfer.tokenIdOnNetwork, [transfer])
  }
  return [...groups.values()].map((group) => ({
    ...group[0],
    amount: sumAmounts(group.map(({ amount }) => amount)),
  }))
}
