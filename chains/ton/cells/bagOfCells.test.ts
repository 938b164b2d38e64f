import { beginCell, Cell } from '@ton/core'
import { expect, it } from 'vitest'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readBagOfCells, readBagOfCellsText, writeBagOfCellsText } from './bagOfCells'

// Written by another implementation: a proof with a pruned branch, and a library that two references share.
const plain =
  'te6cckEBBgEAfgADAbABBQUJRgN4O5S2RrJcrVArfKKSefaWDqyc5HY5ap8f29YbEgAWkwABAiIDAMADBAACBShIAQG7kywQuNa485nOD2kj7SJxR1jOGCgaTbWn8EMyxABVtgAACEICeDuUtkayXK1QK3yiknn2lg6snOR2OWqfH9vWGxIAFpMUZb1b'
const withIndex =
  'te6ccsEBBgEAfgAGLDI1W34DAbABBQUJRgN4O5S2RrJcrVArfKKSefaWDqyc5HY5ap8f29YbEgAWkwABAiIDAMADBAACBShIAQG7kywQuNa485nOD2kj7SJxR1jOGCgaTbWn8EMyxABVtgAACEICeDuUtkayXK1QK3yiknn2lg6snOR2OWqfH9vWGxIAFpNj53dS'

it('reads every kind of cell with its hash, and writes what others write', () => {
  for (const text of [plain, withIndex, plain.replaceAll('+', '-').replaceAll('/', '_').replace(/=+$/, '')]) {
    const root = readBagOfCellsText(text)
    expect(bytesHelpers.bytesToHex(root.hash)).toBe(
      '866991a9bea82058cf16a95b6b2fb2baef6ebf342d102aa35434efe0f764f5fd',
    )
    // The input's index and alphabet leave no trace: the writer adds no index and uses standard
    // base64.
    expect(writeBagOfCellsText(root)).toBe(plain)
  }
})

it('agrees with the chain’s own library on trees of any form', () => {
  // A fixed seed gives the same trees on each run, so a failure can be repeated.
  let seed = 1
  const pick = (count: number) => (seed = (seed * 48_271) % 2_147_483_647) % count
  const grow = (depth: number, known: Cell[]): Cell => {
    const builder = beginCell()
    for (let bits = pick(1024); bits > 0; bits -= 1) builder.storeBit(pick(2))
    // At depth 0 this is 0, which ends the growth.
    for (let refs = depth && pick(5); refs > 0; refs -= 1) {
      // An index past the known cells gives undefined and grows a new cell. Otherwise an earlier
      // one is used again, so the trees also have shared cells.
      builder.storeRef(known[pick(12)] ?? grow(depth - 1, known))
    }
    const cell = builder.endCell()
    known.push(cell)
    return cell
  }
  for (let size = 0; size < 40; size += 1) {
    const tree = grow(size % 5, [])
    // Sizes 0 to 3 already cover all four mixes of index and checksum.
    const read = readBagOfCells(new Uint8Array(tree.toBoc({ idx: size % 2 === 0, crc32: size % 3 === 0 })))
    expect(bytesHelpers.bytesToHex(read.hash)).toBe(tree.hash().toString('hex'))
    expect(Cell.fromBase64(writeBagOfCellsText(read)).equals(tree)).toBe(true)
  }
})

it('refuses a bag with any wrong or missing byte', () => {
  const bytes = bytesHelpers.toBuffer(plain, 'base64')
  for (let i = 0; i < bytes.length; i += 1) {
    // XOR with 1 flips the lowest bit, so the byte differs whatever it was.
    expect(() => readBagOfCells(bytes.with(i, bytes[i] ^ 1)), `byte ${i}`).toThrow()
    expect(() => readBagOfCells(bytes.slice(0, i)), `${i} bytes`).toThrow()
  }
})
