import { codec } from '@alephium/web3'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

const { bytesToHex, hexToBytes } = bytesHelpers

/** A built transaction, as the network's nodes describe it. */
export type ReadableTx = ReturnType<typeof codec.UnsignedTxCodec.toApiUnsignedTx>

export function readUnsignedTx(unsignedTx: string): ReadableTx {
  const tx = codec.unsignedTxCodec.decode(hexToBytes(unsignedTx))
  // What follows the transaction would be signed, and not be seen.
  if (bytesToHex(codec.unsignedTxCodec.encode(tx)) === unsignedTx.toLowerCase()) {
    return codec.UnsignedTxCodec.toApiUnsignedTx(tx)
  }
  throw new KelvraLocalError('Not a whole transaction of Alephium')
}
