/*
 * Picks one token's sends out of a transaction's transfers and adds up their amounts, with
 * addresses compared in lower case.
 */
import type { DecodedTxAction } from '@shared/types/decodedTx'
import { getAssetTransfers } from './getAssetTransfers'
import { sumAmounts } from './sumAmounts'

type Params = { actions: DecodedTxAction[]; tokenAddress: string }

/** What a transaction's transfers send of one token, in token units. */
export function calculateTokenAmountInActions({ actions, tokenAddress }: Params): { tokenAmount: string } {
  const address = tokenAddress.toLowerCase()
  // Received tokens aren't subtracted: 0.3 sent and 9 received give 0.3.
  const sends = getAssetTransfers(actions)
    .flatMap((transfer) => transfer.sends)
    .filter(({ tokenIdOnNetwork }) => tokenIdOnNetwork.toLowerCase() === address)
  return { tokenAmount: sumAmounts(sends.map((send) => send.amount)) }
}
