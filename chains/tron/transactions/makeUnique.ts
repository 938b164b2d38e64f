import { writeEncodedTx } from '../core/encodedTx'
import type { TronEncodedTx } from '../core/encodedTx'

const spreadMs = 1000

/**
 * The network takes equal bytes for the same payment: who pays somebody the same twice would have paid once. Nothing
 * but the bytes depends on the timestamp.
 */
export function makeUnique({
  encodedTx: { raw_data },
  takenTxids,
}: {
  encodedTx: TronEncodedTx
  /** Of the payments that the account has signed lately. */
  takenTxids: string[]
}): TronEncodedTx {
  let timestamp = (raw_data.timestamp ?? 0) + Math.floor(Math.random() * spreadMs)
  for (;;) {
    const unique = writeEncodedTx({ ...raw_data, timestamp })
    if (!takenTxids.includes(unique.txID)) return unique
    timestamp += 1
  }
}
