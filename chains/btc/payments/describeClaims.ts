import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { TxClaims } from '../../base/types'
import { describeCoin } from '../../base/coins/describeCoin'
import { readEncodedTx } from '../transactions/readEncodedTx'

const sum = (amounts: readonly { value: string }[]) =>
  amounts.reduce((total, { value }) => total + BigInt(value), 0n)

/** A payment uses up its coins whole, and the rest of them comes back as change. */
export function describeClaims({
  decodedTx: { encodedTx },
  decimals,
}: {
  decodedTx: DecodedTx
  decimals: number
}): TxClaims {
  // What a server told doesn't name the coins.
  if (encodedTx === undefined) return { exclusive: [], spends: {} }
  const { inputs, outputs, inputsToSign } = readEncodedTx(encodedTx)
  // Others may pay for a part of it.
  const ownIndexes = inputsToSign && new Set(inputsToSign.map(({ index }) => index))
  const ownInputs = inputs.filter((_, index) => !ownIndexes || ownIndexes.has(index))
  const change = outputs.filter(({ payload }) => payload?.isChange)
  const spent = sum(ownInputs) - sum(change)
  return {
    exclusive: ownInputs.map(describeCoin),
    isLocking: true,
    spends: { '': writeAmount({ units: spent > 0n ? spent : 0n, decimals }) },
  }
}
