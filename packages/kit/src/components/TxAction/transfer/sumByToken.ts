import { sumAmounts } from '@chains/display/actions/sumAmounts'
import { getMovedContract } from '@shared/nfts/nftIds'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'

/** Items of a collection that go by one name read as one. */
const keyOf = (transfer: DecodedTxTransferInfo): string =>
  transfer.isNFT ? `${getMovedContract(transfer)} ${transfer.name}` : transfer.tokenIdOnNetwork

/** One entry for each token, in the order in which they first come. */
export function sumByToken(transfers: DecodedTxTransferInfo[]): DecodedTxTransferInfo[] {
  const groups = new Map<string, DecodedTxTransferInfo[]>()
  for (const transfer of transfers) {
    const key = keyOf(transfer)
    const group = groups.get(key)
    if (group) group.push(transfer)
    else groups.set(key, [transfer])
  }
  return [...groups.values()].map((group) => ({
    ...group[0],
    amount: sumAmounts(group.map(({ amount }) => amount)),
  }))
}
