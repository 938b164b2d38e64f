import { calculateNativeAmountInActions } from '@chains/display'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { TxClaims } from '../types'

/** What a transaction takes from its account, by what it says and by the fee that was chosen. */
export function describeSpends({ owner, actions, totalFeeInNative = '0' }: DecodedTx): TxClaims['spends'] {
  const { nativeAmount } = calculateNativeAmountInActions(actions)
  const spends: TxClaims['spends'] = { '': toDecimal(nativeAmount).plus(totalFeeInNative).toFixed() }
  for (const { isNative, tokenIdOnNetwork, amount, from } of actions.flatMap(
    ({ assetTransfer }) => assetTransfer?.sends ?? [],
  )) {
    if (isNative || from !== owner) continue
    spends[tokenIdOnNetwork] = toDecimal(spends[tokenIdOnNetwork] ?? 0)
      .plus(amount)
      .toFixed()
  }
  return spends
}
