import { schnorr, secp256k1 } from '@noble/curves/secp256k1.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { RawTx, Script } from '@scure/btc-signer'
import type { Transaction } from '@scure/btc-signer'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { addressToScriptPk, validateBtcAddress } from '../sdk/addresses'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'
import { pubkeyToPayment } from '../sdk/payments'

// What signatures cover: BIP-143 and BIP-341 for segwit coins. The rule for legacy ones is older than all BIPs.

const { P2PKH, P2TR } = EAddressEncodings
const SIGHASH_ALL = 1
const nothing = new Uint8Array()

/** What legacy coins are signed over: the transaction with the coin's own script in the signature's place. */
function hashLegacy(transaction: Transaction, index: number, script: Uint8Array): Uint8Array {
  const raw = RawTx.decode(transaction.toBytes(true, false))
  const inputs = raw.inputs.map((input, at) => ({
    ...input,
    finalScriptSig: at === index ? script : nothing,
  }))
  const bytes = RawTx.encode({ ...raw, inputs })
  return sha256(
    sha256
      .create()
      .update(bytes)
      .update(Uint8Array.of(SIGHASH_ALL, 0, 0, 0))
      .digest(),
  )
}

/**
 * Whether the key of the address that is spent has signed the whole transaction. Other kinds of signatures leave out
 * parts of it, which anybody could change then.
 */
export function checkIsSigned({
  transaction,
  index,
  spent,
  network,
}: {
  transaction: Transaction
  index: number
  /** By all inputs, in their order. */
  spent: readonly { address: string; amount: bigint }[]
  network: BtcForkNetwork
}): boolean {
  const { address = '', amount = 0n } = spent[index] ?? {}
  const { encoding, normalizedAddress } = validateBtcAddress({ network, address })
  const { finalScriptSig = nothing, finalScriptWitness = [] } = transaction.getInput(index)
  const parts = encoding === P2PKH ? Script.decode(finalScriptSig) : finalScriptWitness
  const [signed, pubkey, ...others] = parts
  if (!(signed instanceof Uint8Array) || others.length > 0) return false

  if (encoding === P2TR) {
    const [hashType = 0] = signed.subarray(64)
    const isKnownType = signed.length === 64 || (signed.length === 65 && hashType === SIGHASH_ALL)
    if (pubkey || !isKnownType) return false
    const scripts = spent.map((coin) => addressToScriptPk({ address: coin.address, network }))
    const amounts = spent.map((coin) => coin.amount)
    const digest = transaction.preimageWitnessV1(index, scripts, hashType, amounts)
    return schnorr.verify(signed.subarray(0, 64), digest, scripts[index]?.subarray(2) ?? nothing)
  }

  const { forkId = 0 } = network
  const hashType = SIGHASH_ALL | forkId
  if (!(pubkey instanceof Uint8Array) || signed.at(-1) !== hashType) return false
  if (pubkeyToPayment({ pubkey, encoding, network }).address !== normalizedAddress) return false
  const { script } = pubkeyToPayment({ pubkey, encoding: P2PKH, network })
  const digest =
    encoding === P2PKH && !forkId
      ? hashLegacy(transaction, index, script)
      : transaction.preimageWitnessV0(index, script, hashType, amount)
  return secp256k1.verify(signed.subarray(0, -1), digest, pubkey, { prehash: false, format: 'der' })
}
