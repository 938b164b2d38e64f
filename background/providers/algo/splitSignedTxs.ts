import { base64 } from '@scure/base'
import type { Transaction } from 'algosdk'

/** Signed transactions come as one piece, as the network takes them. Signatures are all of one length. */
export function splitSignedTxs({ rawTx, txs }: { rawTx: string; txs: Transaction[] }): string[] {
  const bytes = base64.decode(rawTx)
  const someSignature = new Uint8Array(64).fill(1)
  let end = 0
  return txs.map((tx) => {
    const start = end
    end += tx.attachSignature(tx.sender, someSignature).length
    return base64.encode(bytes.slice(start, end))
  })
}
