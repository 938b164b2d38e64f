import { blake2b } from '@noble/hashes/blake2.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { KaspaOutput, KaspaTx } from './kaspaTx'

const { bytesToHex, hexToBytes, utf8ToBytes } = bytesHelpers

export const SIGHASH_ALL = 1
/** Version, lock time, gas and sequence numbers are 0 in all transactions of the wallet, and payloads are empty. */
const VERSION = writeNumber(0, 2)
const SEQUENCE = writeNumber(0, 8)
const NATIVE_SUBNETWORK = new Uint8Array(20)
const SIGNATURE_OPERATIONS = writeNumber(1, 1)

/** The lowest byte first. */
function writeNumber(value: bigint | number, size: number): Uint8Array {
  return Uint8Array.from({ length: size }, (_, at) => Number((BigInt(value) >> BigInt(8 * at)) & 0xffn))
}

const writeBytes = (bytes: Uint8Array) => concatBytes(writeNumber(bytes.length, 8), bytes)
const writeOutpoint = ({ txid, vout }: KaspaTx['inputs'][number]) =>
  concatBytes(hexToBytes(txid), writeNumber(vout, 4))
const writeScript = (script: string) => concatBytes(VERSION, writeBytes(hexToBytes(script)))
const writeOutput = ({ amount, script }: KaspaOutput) =>
  concatBytes(writeNumber(amount, 8), writeScript(script))

/** The network has a key for each thing that it hashes. */
export const hash = (parts: readonly Uint8Array[], key = ''): Uint8Array =>
  blake2b(concatBytes(...parts), { dkLen: 32, ...(key && { key: utf8ToBytes(key) }) })

/** It doesn't cover the signatures. */
export const getTxId = ({ inputs, outputs }: KaspaTx): string =>
  bytesToHex(
    hash(
      [
        VERSION,
        writeNumber(inputs.length, 8),
        ...inputs.flatMap((input) => [writeOutpoint(input), writeBytes(new Uint8Array()), SEQUENCE]),
        writeNumber(outputs.length, 8),
        ...outputs.map(writeOutput),
        writeNumber(0, 8),
        NATIVE_SUBNETWORK,
        writeNumber(0, 8),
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
      writeNumber(input.amount, 8),
      SEQUENCE,
      SIGNATURE_OPERATIONS,
      hashedOutputs,
      writeNumber(0, 8),
      NATIVE_SUBNETWORK,
      writeNumber(0, 8),
      new Uint8Array(32),
      Uint8Array.of(SIGHASH_ALL),
    ]),
  )
}
