/*
 * Adds up what a payment can take from its account, so that it can be compared with other
 * payments. Coins come from the encoded messages plus the fee, tokens from the decoded actions;
 * both end up in one record, with the coin under the empty key.
 */
import { toDecimal } from '@shared/numbers/toDecimal'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { TxClaims } from '../../base/types'
import { readEncodedTx } from '../transactions/readEncodedTx'

/** The wallet's next number, and what leaves the account at most. */
export function describeClaims({
  decodedTx: { owner, actions, encodedTx, totalFeeInNative },
  decimals,
}: {
  decodedTx: DecodedTx
  decimals: number
}): TxClaims {
  // The chain's own history doesn't tell the number.
  if (encodedTx === undefined) return { exclusive: [], spends: {} }
  const { sequenceNo, messages } = readEncodedTx(encodedTx)
  const units = messages.reduce((sum, { amount }) => sum + amount, 0n)
  const spends: Record<string, string> = {
    '': toDecimal(writeAmount({ units, decimals }))
      .plus(totalFeeInNative ?? 0)
      .toFixed(),
  }
  for (const { isNative, tokenIdOnNetwork, amount, from } of actions.flatMap(
    ({ assetTransfer }) => assetTransfer?.sends ?? [],
  )) {
    // The messages' sum holds the coins already, so native sends would count twice here.
    if (isNative || from !== owner) continue
    spends[tokenIdOnNetwork] = toDecimal(spends[tokenIdOnNetwork] ?? 0)
      .plus(amount)
      .toFixed()
  }
  return { exclusive: [`number ${sequenceNo}`], order: sequenceNo, spends }
}
