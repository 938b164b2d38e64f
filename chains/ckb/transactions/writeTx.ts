import { concatBytes } from '@noble/hashes/utils.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { writeLittleEndian } from '../../base/numbers/writeLittleEndian'
import type { CkbOutPoint, CkbOutput, CkbScript, CkbTx, HashType } from './ckbTx'

// The network's binary form, Molecule (Nervos RFC 8): lists of equal items have their count before them, others where
// each item begins.

const { hexToBytes } = bytesHelpers
export const hashTypes: Readonly<Record<HashType, number>> = { data: 0, type: 1, data1: 2, data2: 4 }
const depTypes = { code: 0, depGroup: 1 }

const writeList = (items: readonly Uint8Array[]) => concatBytes(writeLittleEndian(items.length, 4), ...items)
const writeBytes = (hex: string) => {
  const bytes = hexToBytes(hex)
  return concatBytes(writeLittleEndian(bytes.length, 4), bytes)
}

/** What is missing takes no room. */
function writeTable(items: readonly Uint8Array[]): Uint8Array {
  let end = 4 + 4 * items.length
  const starts = items.map(({ length }) => {
    end += length
    return writeLittleEndian(end - length, 4)
  })
  return concatBytes(writeLittleEndian(end, 4), ...starts, ...items)
}

const writeScript = ({ codeHash, hashType, args }: CkbScript) =>
  writeTable([hexToBytes(codeHash), Uint8Array.of(hashTypes[hashType]), writeBytes(args)])

export const writeOutput = ({ capacity, lock, type }: CkbOutput) =>
  writeTable([writeLittleEndian(capacity, 8), writeScript(lock), type ? writeScript(type) : new Uint8Array()])

const writeOutPoint = ({ txHash, index }: CkbOutPoint) =>
  concatBytes(hexToBytes(txHash), writeLittleEndian(index, 4))

/** What the id is made of: all but the witnesses. */
export const writeRawTx = ({
  version,
  cellDeps,
  headerDeps,
  inputs,
  outputs,
  outputsData,
}: Omit<CkbTx, 'witnesses'>): Uint8Array =>
  writeTable([
    writeLittleEndian(version, 4),
    writeList(
      cellDeps.map(({ outPoint, depType }) =>
        concatBytes(writeOutPoint(outPoint), Uint8Array.of(depTypes[depType])),
      ),
    ),
    writeList(headerDeps.map(hexToBytes)),
    writeList(
      inputs.map(({ since, previousOutput }) =>
        concatBytes(writeLittleEndian(since, 8), writeOutPoint(previousOutput)),
      ),
    ),
    writeTable(outputs.map(writeOutput)),
    writeTable(outputsData.map(writeBytes)),
  ])

/** The room that it takes in a block, which the fee goes by. In bytes. */
export const getTxSize = (tx: CkbTx): number =>
  writeTable([writeRawTx(tx), writeTable(tx.witnesses.map(writeBytes))]).length + 4

/** The witness of the first input; its signature stands for all inputs with the same lock. */
export const writeWitness = (signature: Uint8Array): Uint8Array => {
  const lock = concatBytes(writeLittleEndian(signature.length, 4), signature)
  return writeTable([lock, new Uint8Array(), new Uint8Array()])
}
