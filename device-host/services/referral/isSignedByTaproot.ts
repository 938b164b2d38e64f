/*
 * Checks a Taproot signature by rebuilding the two virtual transactions of BIP-322. The first
 * commits to the message and pays the address, the second spends that output, and the Schnorr
 * signature has to fit the second one's signature hash. Any other address type gives false before
 * anything is built.
 */
import { schnorr } from '@noble/curves/secp256k1.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { Address, OutScript, RawTx, RawWitness, Script, SigHash, Transaction } from '@scure/btc-signer'

/** Whether the address signed the text, in BIP-322's simple form. It is the witness of a transaction that never was. */
export const isSignedByTaproot = ({
  address,
  message,
  signature,
}: {
  address: string
  message: string
  /** Base64. */
  signature: string
}): boolean => {
  const payee = Address().decode(address)
  if (payee.type !== 'tr') return false
  const script = OutScript.encode(payee)
  const digest = schnorr.utils.taggedHash('BIP0322-signed-message', new TextEncoder().encode(message))
  const spent = RawTx.encode({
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
  const signed = new Transaction({ version: 0, allowUnknownOutputs: true })
  // A txid is the double SHA-256 in reverse byte order, so the digest is turned round before it
  // names the output to spend.
  signed.addInput({ txid: sha256(sha256(spent)).toReversed(), index: 0, sequence: 0 })
  signed.addOutput({ script: Script.encode(['RETURN']), amount: 0n })
  const [proof = new Uint8Array()] = RawWitness.decode(Buffer.from(signature, 'base64'))
  // A 64-byte signature has no byte at index 64 and takes the default type; a 65-byte one ends in
  // its own.
  const type = proof[64] ?? SigHash.DEFAULT
  const hash = signed.preimageWitnessV1(0, [script], type, [0n])
  return schnorr.verify(proof.slice(0, 64), hash, payee.pubkey)
}
