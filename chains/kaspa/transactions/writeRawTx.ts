import { Script } from '@scure/btc-signer'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { SIGHASH_ALL } from './hashes'
import { sumAmounts } from './kaspaTx'
import type { KaspaTx } from './kaspaTx'

const { bytesToHex, hexToBytes } = bytesHelpers

/** As nodes take it, in JSON. */
export function writeRawTx({
  tx: { inputs, outputs },
  signatures,
  shownScript,
}: {
  tx: KaspaTx
  /** Hex, one for each input. */
  signatures: string[]
  /** Where coins were paid to the hash of a script. */
  shownScript?: string
}): string {
  const writeSignature = (signature = '') =>
    bytesToHex(
      Script.encode([
        Uint8Array.of(...hexToBytes(signature), SIGHASH_ALL),
        ...(shownScript === undefined ? [] : [hexToBytes(shownScript)]),
      ]),
    )
  const transaction = {
    version: 0,
    inputs: inputs.map(({ txid, vout }, at) => ({
      previousOutpoint: { transactionId: txid, index: vout },
      signatureScript: writeSignature(signatures[at]),
      sequence: 0,
      sigOpCount: 1,
    })),
    outputs: outputs.map(({ script, amount }) => ({
      amount: amount.toString(),
      scriptPublicKey: { scriptPublicKey: script, version: 0 },
    })),
    lockTime: 0,
    fee: Number(sumAmounts(inputs) - sumAmounts(outputs)),
    subnetworkId: '00'.repeat(20),
  }
  return JSON.stringify({ transaction })
}
