import { blake2b } from '@noble/hashes/blake2.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { writeLittleEndian } from '../../base/numbers/writeLittleEndian'
import type { KaspaOutput, KaspaTx } from './kaspaTx'

// Ids and signatures as Kaspa's reference node hashes them.

const { bytesToHex, hexToBytes, utf8ToBytes } = bytesHelpers

export const SIGHASH_ALL = 1
/** Version, lock time, gas and sequence numbers are 0 in all transactions of the wallet, and payloads are empty. */
const VERSION = writeLittleEndian(0, 2)
const SEQUENCE = writeLittleEndian(0, 8)
const NATIVE_SUBNETWORK = new Uint8Array(20)
const SIGNATURE_OPERATIONS = writeLittleEndian(1, 1)

const writeBytes = (bytes: Uint8Array) => concatBytes(writeLittleEndian(bytes.length, 8), bytes)
const writeOutpoint = ({ txid, vout }: KaspaTx['inputs'][number]) =>
  concatBytes(hexToBytes(txid), writeLittleEndian(vout, 4))
const writeScript = (script: string) => concatBytes(VERSION, writeBytes(hexToBytes(script)))
const writeOutput = ({ amount, script }: KaspaOutput) =>
  concatBytes(writeLittleEndian(amount, 8), writeScript(script))

/** The network has a key for each thing that it hashes. */
export const hash = (parts: readonly Uint8Array[], key = ''): Uint8Array =>
  blake2b(concatBytes(...parts), { dkLen: 32, ...(key && { key: utf8ToBytes(key) }) })

/** It doesn't cover the signatures. */
export const getTxId = ({ inputs, outputs }: KaspaTx): string =>
  bytesToHex(
    hash(
      [
        VERSION,
        writeLittleEndian(inputs.length, 8),
        ...inputs.flatMap((input) => [writeOutpoint(input), writeBytes(new Uint8Array()), SEQUENCE]),
        writeLittleEndian(outputs.length, 8),
        ...outputs.map(writeOutput),
        writeLittleEndian(0, 8),
        NATIVE_SUBNETWORK,
        writeLittleEndian(0, 8),
        writeBytes(new Uint8Array()),
      ],
      'TransactionID',
    ),
  )

/** What the signature of each input is made over. */
export function hashForSigning({ inputs, outputs }: KaspaTx): Uint8Array[] {
  const hashParts = (parts: readonly Uint8Array[]) => hash(parts, 'TransactionSigningHash')
  const common = [
    hashParts(inputs.map(writeOutpoint)),
    hashParts(inputs.map(() => SEQUENCE)),
    hashParts(inputs.map(() => SIGNATURE_OPERATIONS)),
  ]
  const hashedOutputs = hashParts(outputs.map(writeOutput))
  return inputs.map((input) =>
    hashParts([
      VERSION,
      ...common,
      writeOutpoint(input),
      writeScript(input.script),
      writeLittleEndian(input.amount, 8),
      SEQUENCE,
      SIGNATURE_OPERATIONS,
      hashedOutputs,
      writeLittleEndian(0, 8),
      NATIVE_SUBNETWORK,
      writeLittleEndian(0, 8),
      new Uint8Array(32),
      Uint8Array.of(SIGHASH_ALL),
    ]),
  )
}
