/*
 * Adds up what leaves the owner's account, as decimal strings by token id, with the coin under the
 * empty key. The coin's entry joins the native amount of the actions, the fee and a storage
 * deposit if there is one; token sends are then added one by one.
 */
import { calculateNativeAmountInActions } from '@chains/display'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { TxClaims } from '../types'

/** What a transaction takes from its account, by what it says and by the fee that was chosen. */
export function describeSpends({
  owner,
  actions,
  totalFeeInNative = '0',
  extraInfo,
}: DecodedTx): TxClaims['spends'] {
  const { nativeAmount } = calculateNativeAmountInActions(actions)
  const deposit = isPlainObject(extraInfo) ? extraInfo.storageDeposit : undefined
  const coins = toDecimal(nativeAmount)
    .plus(totalFeeInNative)
    .plus(isPlainObject(deposit) ? String(deposit.amount) : 0)
  const spends: TxClaims['spends'] = { '': coins.toFixed() }
  for (const { isNative, tokenIdOnNetwork, amount, from } of actions.flatMap(
    ({ assetTransfer }) => assetTransfer?.sends ?? [],
  )) {
    // Coins are counted above already. Sends of 5 and 7 of one token give "12".
    if (isNative || from !== owner) continue
    spends[tokenIdOnNetwork] = toDecimal(spends[tokenIdOnNetwork] ?? 0)
      .plus(amount)
      .toFixed()
  }
  return spends
}
