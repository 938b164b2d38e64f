import { sha256 } from '@noble/hashes/sha2.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { InvalidAddress, KelvraInternalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { writeLittleEndian } from '../../base/numbers/writeLittleEndian'
import { push, readAddress } from '../addresses/nexaAddress'
import type { NexaLock } from '../addresses/nexaAddress'
import type { EncodedTxNexa } from './encodedTx'

// Transactions by the Nexa specification.

const { bytesToHex, hexToBytes } = bytesHelpers

/** As it gets into a block, but for the signatures. */
export type NexaTx = {
  /** Ids are hex. */
  inputs: { id: string; amount: bigint }[]
  outputs: (NexaLock & { amount: bigint })[]
}

// Versions, lock times and types of inputs are 0 in all transactions of the wallet, and sequence numbers are the highest.
const VERSION = Uint8Array.of(0)
const UTXO = Uint8Array.of(0)
const SEQUENCE = writeLittleEndian(0xffff_ffff, 4)
const LOCK_TIME = writeLittleEndian(0, 4)
/** All inputs and outputs are signed. */
const SIGN_ALL = Uint8Array.of(0)
/** The network's own program for one key: it checks the signature. */
const KEY_PROGRAM = Uint8Array.of(0x6c, 0xad)
const INVALID_OPCODE = Uint8Array.of(0xff)

/** In as few bytes as will do. */
const writeCount = (count: number) =>
  count < 0xfd ? writeLittleEndian(count, 1) : concatBytes(Uint8Array.of(0xfd), writeLittleEndian(count, 2))

const hashTwice = (...parts: Uint8Array[]) => sha256(sha256(concatBytes(...parts)))
const writeId = (id: string) => hexToBytes(id).toReversed()
const writeScript = (script: Uint8Array) => concatBytes(writeCount(script.length), script)
const writeOutput = ({ type, amount, script }: NexaTx['outputs'][number]) =>
  concatBytes(Uint8Array.of(type), writeLittleEndian(amount, 8), writeScript(hexToBytes(script)))

/** Shows the key, and then the signature. */
const writeSatisfier = ({ publicKey, signature }: { publicKey: Uint8Array; signature: Uint8Array }) =>
  concatBytes(push(push(publicKey)), push(signature))

/** Without scripts, as the first part of the id is made of it. */
function writeTx({ inputs, outputs }: NexaTx, scripts?: Uint8Array[]): Uint8Array {
  return concatBytes(
    VERSION,
    writeCount(inputs.length),
    ...inputs.flatMap(({ id, amount }, at) => {
      const script = scripts?.[at]
      return [
        UTXO,
        writeId(id),
        ...(script ? [writeScript(script)] : []),
        SEQUENCE,
        writeLittleEndian(amount, 8),
      ]
    }),
    writeCount(outputs.length),
    ...outputs.map(writeOutput),
    LOCK_TIME,
  )
}

/** What a signature is made over: the same for all inputs. */
export const hashForSigning = ({ inputs, outputs }: NexaTx): Uint8Array =>
  sha256(sha256(writeForSigning({ inputs, outputs })))

export const writeForSigning = ({ inputs, outputs }: NexaTx): Uint8Array =>
  concatBytes(
    VERSION,
    hashTwice(...inputs.flatMap(({ id }) => [UTXO, writeId(id)])),
    hashTwice(...inputs.map(({ amount }) => writeLittleEndian(amount, 8))),
    hashTwice(...inputs.map(() => SEQUENCE)),
    writeScript(KEY_PROGRAM),
    hashTwice(...outputs.map(writeOutput)),
    LOCK_TIME,
    SIGN_ALL,
  )

/** The signed bytes with their id, both hex. */
export function finishTx({
  tx,
  publicKey,
  signatures,
}: {
  tx: NexaTx
  publicKey: Uint8Array
  /** One for each input. */
  signatures: Uint8Array[]
}): { txid: string; rawTx: string } {
  const scripts = signatures.map((signature) => writeSatisfier({ publicKey, signature }))
  const satisfiers = scripts.flatMap((script) => [script, INVALID_OPCODE])
  const id = hashTwice(hashTwice(writeTx(tx)), hashTwice(writeLittleEndian(scripts.length, 4), ...satisfiers))
  return { txid: bytesToHex(id.toReversed()), rawTx: bytesToHex(writeTx(tx, scripts)) }
}

/** In bytes, with all signatures. */
export function getTxSize(tx: NexaTx): number {
  const script = writeSatisfier({ publicKey: new Uint8Array(33), signature: new Uint8Array(64) })
  return writeTx(
    tx,
    tx.inputs.map(() => script),
  ).length
}

export function toOutput({
  address,
  amount,
}: {
  address: string
  amount: bigint
}): NexaTx['outputs'][number] {
  const found = readAddress(address)
  if ('problem' in found) throw new InvalidAddress()
  return { ...found.lock, amount }
}

export const sumAmounts = (parts: readonly { amount: bigint }[]): bigint =>
  parts.reduce((sum, { amount }) => sum + amount, 0n)

/** With change, if the payments and the fee leave any. */
export function toTransaction({
  encodedTx: { inputs: utxos, outputs: payments, gas },
  changeAddress,
}: {
  encodedTx: EncodedTxNexa
  changeAddress: string
}): NexaTx {
  const inputs = utxos.map(({ txId: id, satoshis }) => ({ id, amount: BigInt(satoshis) }))
  const outputs = payments.map(({ address, satoshis }) => toOutput({ address, amount: BigInt(satoshis) }))
  const amount = sumAmounts(inputs) - sumAmounts(outputs) - BigInt(gas)
  if (amount < 0n) throw new KelvraInternalError('The coins don’t cover the payment and its fee')
  return {
    inputs,
    outputs: amount === 0n ? outputs : [...outputs, toOutput({ address: changeAddress, amount })],
  }
}
