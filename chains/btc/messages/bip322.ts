import { schnorr, secp256k1 } from '@noble/curves/secp256k1.js'
import { RawTx, RawWitness, Script, Transaction } from '@scure/btc-signer'
import { sha256 } from '@noble/hashes/sha2.js'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { signInput } from '../core/signInput'
import type { BtcSigner } from '../core/findSigners'
import { addressToScriptPk } from '../sdk/addresses'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'
import { pubkeyToPayment } from '../sdk/payments'

const SIGHASH_ALL = 1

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
  encoding,
}: {
  network: BtcForkNetwork
  message: string
  signature: Uint8Array
  address: string
  encoding: EAddressEncodings
}): boolean {
  const script = addressToScriptPk({ address, network })
  const toSign = buildToSign({ message, script })
  const [signed = new Uint8Array(), pubkey, ...others] = RawWitness.decode(signature)

  if (encoding === EAddressEncodings.P2TR) {
    const [hashType = 0] = signed.subarray(64)
    const isKnownType = signed.length === 64 || (signed.length === 65 && hashType === SIGHASH_ALL)
    if (pubkey || !isKnownType) return false
    const digest = toSign.preimageWitnessV1(0, [script], hashType, [0n])
    return schnorr.verify(signed.subarray(0, 64), digest, script.subarray(2))
  }

  const isKeyAddress = encoding === EAddressEncodings.P2WPKH || encoding === EAddressEncodings.P2SH_P2WPKH
  if (!isKeyAddress || !pubkey || others.length > 0 || signed.at(-1) !== SIGHASH_ALL) return false
  if (pubkeyToPayment({ pubkey, encoding, network }).address !== address) return false
  const { script: scriptCode } = pubkeyToPayment({ pubkey, encoding: EAddressEncodings.P2PKH, network })
  const digest = toSign.preimageWitnessV0(0, scriptCode, SIGHASH_ALL, 0n)
  return secp256k1.verify(signed.subarray(0, -1), digest, pubkey, { prehash: false, format: 'der' })
}
