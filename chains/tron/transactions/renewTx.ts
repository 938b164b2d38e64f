import type { TronLifetime } from '../client/ClientTron'
import { writeEncodedTx } from './encodedTx'
import type { TronEncodedTx } from './encodedTx'

const spreadMs = 1000

/**
 * The same transaction with a new end. The network takes equal bytes for one payment: who pays somebody the same twice
 * would have paid once. Nothing but the bytes depends on the timestamp.
 */
export function renewTx({
  encodedTx: { raw_data },
  lifetime,
  takenTxids,
}: {
  encodedTx: TronEncodedTx
  lifetime: TronLifetime
  /** Of the payments that the account has signed lately. */
  takenTxids: string[]
}): TronEncodedTx {
  let timestamp = lifetime.timestamp + Math.floor(Math.random() * spreadMs)
  for (;;) {
    const renewed = writeEncodedTx({ ...raw_data, ...lifetime, timestamp })
    if (!takenTxids.includes(renewed.txID)) return renewed
    timestamp += 1
  }
}
