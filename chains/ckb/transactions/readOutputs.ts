/*
 * Reads a serialized CKB transaction back into its outputs, as `CkbPart` values. `readOutputs`
 * opens nested tables with `readTable`, from the transaction down to each lock and type script. An
 * item that a table lacks is undefined, which triggers the default `refuse()` and so an error
 * instead of a partial result.
 */
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { CkbScript } from './ckbTx'
import type { CkbPart } from './composeTx'
import { hashTypes } from './writeTx'

// What `writeRawTx` writes.

const refuse = (): never => {
  throw new KelvraLocalError('Not a transaction of Nervos CKB')
}
const writeHex = (bytes: Uint8Array) => `0x${bytesHelpers.bytesToHex(bytes)}`
const isHashType = (name: string): name is CkbScript['hashType'] => name in hashTypes

function readTable(bytes: Uint8Array): Uint8Array[] {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.length)
  const length = view.getUint32(0, true)
  // The first start also tells the count, as the items follow right after the starts. Two items of
  // 3 and 5 bytes give a length of 20 and starts of 12 and 15: 12 / 4 - 1 = 2. A length of 4 is an
  // empty table.
  const count = length > 4 ? view.getUint32(4, true) / 4 - 1 : 0
  if (length !== bytes.length || !Number.isInteger(count)) refuse()
  const starts = Array.from({ length: count }, (_, at) => view.getUint32(4 + 4 * at, true))
  return starts.map((start, at) => bytes.subarray(start, starts[at + 1]))
}

/** The length of bytes stands before them. */
const readBytes = (bytes: Uint8Array): string => writeHex(bytes.subarray(4))

function readScript(bytes: Uint8Array): CkbScript {
  const [codeHash = refuse(), [type] = refuse(), args = refuse()] = readTable(bytes)
  const hashType = Object.keys(hashTypes)
    .filter(isHashType)
    .find((name) => hashTypes[name] === type)
  return { codeHash: writeHex(codeHash), hashType: hashType ?? refuse(), args: readBytes(args) }
}

/** Whom a transaction pays. What its inputs are worth isn't in it. */
export function readOutputs(rawTx: Uint8Array): CkbPart[] {
  // The four items passed over are version, cell deps, header deps and inputs.
  const [, , , , outputs = refuse(), outputsData = refuse()] = readTable(rawTx)
  const data = readTable(outputsData)
  return readTable(outputs).map((output, at) => {
    const [capacity = refuse(), lock = refuse(), type = refuse()] = readTable(output)
    return {
      capacity: new DataView(capacity.buffer, capacity.byteOffset).getBigUint64(0, true),
      lock: readScript(lock),
      type: type.length > 0 ? readScript(type) : undefined,
      data: readBytes(data[at] ?? refuse()),
    }
  })
}
