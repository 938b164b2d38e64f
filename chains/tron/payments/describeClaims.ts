import { calculateNativeAmountInActions } from '@chains/display'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { TxClaims } from '../../base/types'

/** Any number of payments can get into blocks side by side: they only share the balance. */
export function describeClaims({ owner, actions, totalFeeInNative = '0' }: DecodedTx): TxClaims {
  const { nativeAmount } = calculateNativeAmountInActions(actions)
  const spends: Record<string, string> = { '': toDecimal(nativeAmount).plus(totalFeeInNative).toFixed() }
  for (const { isNative, tokenIdOnNetwork, amount, from } of actions.flatMap(
    ({ assetTransfer }) => assetTransfer?.sends ?? [],
  )) {
    if (isNative || from !== owner) continue
    spends[tokenIdOnNetwork] = toDecimal(spends[tokenIdOnNetwork] ?? 0)
      .plus(amount)
      .toFixed()
  }
  return { exclusive: [], spends }
}
