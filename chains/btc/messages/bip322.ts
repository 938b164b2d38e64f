import { schnorr } from '@noble/curves/secp256k1.js'
import { RawTx, RawWitness, Script, Transaction } from '@scure/btc-signer'
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { checkIsSigned } from '../core/checkIsSigned'
import { signInput } from '../core/signInput'
import type { BtcSigner } from '../core/findSigners'
import { addressToScriptPk } from '../sdk/addresses'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'

/**
 * The transaction that a signed text stands for. It spends a coin that never was: one that pays the address, and has the
 * text's hash where others have their signature.
 */
function buildToSign({ message, script }: { message: string; script: Uint8Array }): Transaction {
  const digest = schnorr.utils.taggedHash('BIP0322-signed-message', bytesHelpers.utf8ToBytes(message))
  const toSpend = RawTx.encode({
    version: 0,
    segwitFlag: false,
    inputs: [
      {
        txid: new Uint8Array(32),
        index: 0xffffffff,
        finalScriptSig: Script.encode([0, digest]),
        sequence: 0,
      },
    ],
    outputs: [{ amount: 0n, script }],
    witnesses: undefined,
    lockTime: 0,
  })
  const toSign = new Transaction({ version: 0, allowUnknownOutputs: true })
  const txid = sha256(sha256(toSpend)).toReversed()
  toSign.addInput({ txid, index: 0, sequence: 0, witnessUtxo: { script, amount: 0n } })
  toSign.addOutput({ script: Script.encode(['RETURN']), amount: 0n })
  return toSign
}

/** The witness of that transaction, which is BIP-322's simple form. */
export function signBip322({ message, signer }: { message: string; signer: BtcSigner }): Uint8Array {
  const transaction = buildToSign({ message, script: signer.payment.script })
  signInput({ transaction, index: 0, signer })
  transaction.finalize()
  return RawWitness.encode(transaction.getInput(0).finalScriptWitness ?? [])
}

/** For addresses of a single key. A nested one's script follows from the key. */
export function verifyBip322({
  network,
  message,
  signature,
  address,
}: {
  network: BtcForkNetwork
  message: string
  signature: Uint8Array
  address: string
}): boolean {
  const transaction = buildToSign({ message, script: addressToScriptPk({ address, network }) })
  transaction.updateInput(0, { finalScriptWitness: RawWitness.decode(signature) }, true)
  return checkIsSigned({ transaction, index: 0, spent: [{ address, amount: 0n }], network })
}
