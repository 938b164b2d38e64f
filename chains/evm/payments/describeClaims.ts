/*
 * Tells which nonce a pending transaction occupies and how much of each token it can take from the
 * account. Token amounts are summed up from the decoded transfers, while the coin, under the key
 * '', is counted from the encoded transaction where there is one.
 */
import { calculateNativeAmountInActions } from '@chains/display'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { TxClaims } from '../../base/types'
import { readQuantity } from '../../base/numbers/readQuantity'
import { readEncodedTx } from '../transactions/readEncodedTx'

/** A nonce, and what leaves the account at most: an allowance takes nothing by itself. */
export function describeClaims({
  decodedTx,
  decimals,
}: {
  decodedTx: DecodedTx
  decimals: number
}): TxClaims {
  const { owner, signer, nonce, actions, encodedTx } = decodedTx
  // What others sent to the account has a nonce, too: that of their account.
  const isOwn = signer.toLowerCase() === owner.toLowerCase()
  if (!isOwn) return { exclusive: [], spends: {} }

  const spends: Record<string, string> = {}
  for (const { isNative, tokenIdOnNetwork, amount, from } of actions.flatMap(
    ({ assetTransfer }) => assetTransfer?.sends ?? [],
  )) {
    // Coins are counted further down together with the fee, so counting them here would take them
    // twice.
    if (isNative || from.toLowerCase() !== owner.toLowerCase()) continue
    spends[tokenIdOnNetwork] = toDecimal(spends[tokenIdOnNetwork] ?? 0)
      .plus(amount)
      .toFixed()
  }
  if (encodedTx !== undefined) {
    const { value = '0x0', gasLimit, gas = '0x0', maxFeePerGas, gasPrice = '0x0' } = readEncodedTx(encodedTx)
    const read = (name: string, quantity: string) => readQuantity({ name, value: quantity })
    // The highest possible fee, not the likely one. Gas limit 0x5208 at price 0x9 with value 0x5
    // makes 21000 * 9 + 5 = 189005 units.
    const fee = read('gas limit', gasLimit ?? gas) * read('gas price', maxFeePerGas ?? gasPrice)
    spends[''] = writeAmount({ units: read('value', value) + fee, decimals })
  } else {
    // Without an encoded transaction there is no gas limit to read, so the decoded actions have to
    // do.
    spends[''] = calculateNativeAmountInActions(actions).nativeAmount
  }
  return { exclusive: [`nonce ${nonce}`], order: nonce, spends }
}
