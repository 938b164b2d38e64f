import { Transaction } from '@scure/btc-signer'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { BtcTxInput } from '@shared/types/btcEncodedTx'
import { readPreviousTx } from './readPreviousTx'

/** What paid a coin, and proves that the coin is worth what the payment says. */
export function findPreviousTx({
  input: { txid, vout, address, value },
  previousTxs,
}: {
  input: BtcTxInput
  /** Raw transactions by id. */
  previousTxs: Record<string, string>
}): ReturnType<typeof readPreviousTx> {
  const rawTx = previousTxs[txid]
  if (!rawTx) throw new KelvraLocalError(`The transaction that paid ${address} is missing: ${txid}`)
  const previousTx = readPreviousTx(bytesHelpers.hexToBytes(rawTx))
  if (previousTx.outputs[vout]?.amount !== BigInt(value)) {
    throw new KelvraLocalError(`The coin of ${txid} isn't worth ${value}`)
  }
  // Refuses one with another id.
  new Transaction().addInput({ txid, index: vout, nonWitnessUtxo: previousTx })
  return previousTx
}
