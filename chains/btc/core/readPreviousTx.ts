import { RawTx } from '@scure/btc-signer'

const MWEB_FLAG = 8

/**
 * Litecoin marks the transactions that pay out of its private part (MWEB, in its LIPs), which no library reads. They
 * have no witness, and beside the mark an empty field before the lock time, neither of which counts for their id.
 */
export function readPreviousTx(bytes: Uint8Array): ReturnType<typeof RawTx.decode> {
  const isPayout = bytes[4] === 0 && bytes[5] === MWEB_FLAG
  if (!isPayout) return RawTx.decode(bytes)
  return RawTx.decode(Uint8Array.of(...bytes.subarray(0, 4), ...bytes.subarray(6, -5), ...bytes.subarray(-4)))
}
