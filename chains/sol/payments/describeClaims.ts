/*
 * Adds up what a transaction takes from its owner's balances, as decimal strings by token. Native
 * amounts, the network fee and the rent for a new token account share one key, so they end up in
 * one sum.
 */
import { calculateNativeAmountInActions } from '@chains/display'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { TxClaims } from '../../base/types'
import { readFee } from '../transactions/computeBudget'
import { readMessage } from '../transactions/message'

/** Any number of payments can get into blocks side by side: they only share the balance. */
export function describeClaims({
  decodedTx: { owner, actions, encodedTx, extraInfo },
  decimals,
}: {
  decodedTx: DecodedTx
  decimals: number
}): TxClaims {
  const spends: Record<string, string> = {}
  const add = (token: string, amount: string) => {
    spends[token] = toDecimal(spends[token] ?? 0)
      .plus(amount)
      .toFixed()
  }
  for (const { isNative, tokenIdOnNetwork, amount, from } of actions.flatMap(
    ({ assetTransfer }) => assetTransfer?.sends ?? [],
  )) {
    // Native sends are skipped because the line after the loop adds them from the same actions;
    // here they would count twice.
    if (!isNative && from === owner) add(tokenIdOnNetwork, amount)
  }
  add('', calculateNativeAmountInActions(actions).nativeAmount)
  // The fee is read from the encoded message in lamports and scaled by decimals, while the rent is
  // added as it stands.
  if (encodedTx !== undefined) {
    add('', writeAmount({ units: readFee(readMessage(encodedTx)), decimals }))
    const rent = isPlainObject(extraInfo) ? extraInfo.createTokenAccountFee : undefined
    if (isPlainObject(rent)) add('', String(rent.amount))
  }
  return { exclusive: [], spends }
}
