/*
 * Turns the server's list of outputs into inputs for a device, and throws if any of them is
 * incomplete.
 */
import { UnreadableAnswerError } from '@shared/errors'
import type { AccountDetails } from '@shared/types/serverAccount'
import type { DnxInput } from './encodedTx'

/** What an account has, in the form in which its device takes it. */
export function readOutputs({ utxoList }: AccountDetails): DnxInput[] {
  if (!utxoList) throw new UnreadableAnswerError('The server told no outputs')
  return utxoList.map(({ vout: prevIndex, value: amount, globalIndex, txPubkey, prevOutPubkey }) => {
    // Index 0 is a valid one, hence the comparison with undefined; an empty key counts as missing.
    if (globalIndex === undefined || !txPubkey || !prevOutPubkey) {
      throw new UnreadableAnswerError('The server told an output without its keys')
    }
    // BigInt throws on a fraction and gives plain decimal digits.
    return { globalIndex, prevIndex, prevOutPubkey, txPubkey, amount: BigInt(amount).toString() }
  })
}
