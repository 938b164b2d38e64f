/*
 * Turns a tree of cells into bytes or base64 text and back. Writing sorts the cells so that
 * references point forward, names each by its place in that order, and puts a header before them.
 * Reading takes the header and all rows first, compares the checksum if there is one, and only
 * then builds the cells from the last row to the first. Hashes are computed anew by `Cell`, not
 * taken from the input.
 */
import { concatBytes } from '@noble/hashes/utils.js'
import { base64 } from '@scure/base'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { Cell } from './Cell'

// `serialized_boc` of TON's schema `boc.tlb`.

const magic = 0xb5ee9c72

/** The cell and all that it leads to, each once, as the network and other wallets take them. */
export function writeBagOfCells(root: Cell, { hasChecksum = true } = {}): Uint8Array {
  const cells = sortCells(root)
  // Keyed by hash, so equal cells held as separate objects share one index.
  const indexes = new Map(cells.map((cell, index) => [getKey(cell), index]))
  const indexSize = countBytes(cells.length)
  const body = concatBytes(
    ...cells.flatMap((cell) => [
      cell.serialize(),
      ...cell.refs.map((ref) => toBytes(indexes.get(getKey(ref)) ?? 0, indexSize)),
    ]),
  )
  // The body has to be built first, because the header states its length and how many bytes that
  // length takes.
  const offsetSize = countBytes(body.length)
  // The header's order is fixed: magic, flags with the index size in the low bits, offset size,
  // three counts, body length, and the root's index, which is 0 since `sortCells` puts the root
  // first.
  const bag = concatBytes(
    toBytes(magic, 4),
    Uint8Array.of((hasChecksum ? 64 : 0) + indexSize, offsetSize),
    ...[cells.length, 1, 0].map((count) => toBytes(count, indexSize)),
    toBytes(body.length, offsetSize),
    toBytes(0, indexSize),
    body,
  )
  return hasChecksum ? concatBytes(bag, getChecksum(bag)) : bag
}

/** Fails for anything but one whole tree of cells. */
export function readBagOfCells(bytes: Uint8Array): Cell {
  // Every read moves this one position, so the calls below have to keep the order of the format.
  let at = 0
  const take = (length: number): Uint8Array => {
    if (at + length > bytes.length) throw new KelvraLocalError('The bag of cells ends too early')
    at += length
    // A copy, so `readContent` may change it without touching the caller's bytes.
    return bytes.slice(at - length, at)
  }
  const takeNumber = (size: number): number => take(size).reduce((value, byte) => value * 256 + byte, 0)

  if (takeNumber(4) !== magic) throw new KelvraLocalError('Not a bag of cells')
  const flags = takeNumber(1)
  const indexSize = flags & 7
  const offsetSize = takeNumber(1)
  const [cellCount, rootCount] = [takeNumber(indexSize), takeNumber(indexSize), takeNumber(indexSize)]
  takeNumber(offsetSize)
  if (rootCount !== 1) throw new KelvraLocalError('Not a single tree of cells')
  const rootAt = takeNumber(indexSize)
  const hasIndex = (flags & 128) !== 0
  // The rows are read one after another, so their offsets aren't needed.
  if (hasIndex) take(cellCount * offsetSize)

  const rows: { content: { data: Uint8Array; bitLength: number; isExotic: boolean }; refs: number[] }[] = []
  for (let i = 0; i < cellCount; i += 1) {
    const [kind, size] = take(2)
    // Hashes and depths may stand before the data; they are computed anyway.
    const hashCount = kind & 16 ? 1 + [32, 64, 128].filter((level) => kind & level).length : 0
    // Each hash has 32 bytes and each depth 2.
    take(hashCount * 34)
    // The size adds up full and started bytes: 10 bits give 1 + 2 = 3, so 2 bytes are taken, and
    // the odd number tells that the last isn't full.
    const content = readContent({ data: take(Math.ceil(size / 2)), isPadded: size % 2 === 1 })
    const refs = Array.from({ length: kind & 7 }, () => takeNumber(indexSize))
    rows.push({ content: { ...content, isExotic: (kind & 8) !== 0 }, refs })
  }
  const hasChecksum = (flags & 64) !== 0
  // Computed before the stored checksum is taken, so that it covers all bytes up to there. Bytes
  // left over after it fail too.
  const checksum = hasChecksum ? getChecksum(bytes.slice(0, at)) : new Uint8Array()
  if (take(checksum.length).some((byte, i) => byte !== checksum[i]) || at !== bytes.length) {
    throw new KelvraLocalError('The bag of cells is damaged')
  }

  // Cells lead to later ones only, so none can lead back to itself.
  const cells: (Cell | undefined)[] = []
  const getCell = (index: number): Cell => {
    const cell = cells[index]
    if (!cell) throw new KelvraLocalError('The bag of cells is damaged')
    return cell
  }
  // Going backwards, the cells that a row refers to exist already. A reference to the row itself
  // or to an earlier one finds nothing and fails.
  for (let i = rows.length - 1; i >= 0; i -= 1) {
    cells[i] = new Cell({ ...rows[i].content, refs: rows[i].refs.map(getCell) })
  }
  return getCell(rootAt)
}

export const writeBagOfCellsText = (...bag: Parameters<typeof writeBagOfCells>): string =>
  base64.encode(writeBagOfCells(...bag))

/** Sites also write base64 for addresses of pages, and leave the padding out. */
export function readBagOfCellsText(text: string): Cell {
  const digits = text
    .trim()
    .replaceAll('-', '+')
    .replaceAll('_', '/')
    .replace(/(?<!=)=+$/, '')
  // The padding is put back to a multiple of 4: 6 digits, for example, become 8.
  return readBagOfCells(base64.decode(digits.padEnd(Math.ceil(digits.length / 4) * 4, '=')))
}

const getKey = (cell: Cell): string => bytesHelpers.bytesToHex(cell.hash)

/** Each cell stands before those that it leads to. */
function sortCells(root: Cell): Cell[] {
  const known = new Set<string>()
  const sorted: Cell[] = []
  const visit = (cell: Cell): void => {
    const key = getKey(cell)
    if (known.has(key)) return
    known.add(key)
    // The last reference goes first, and the cell itself after all of them. For a root with A and
    // B that gives B, A, root, and reversed root, A, B.
    for (const ref of cell.refs.toReversed()) visit(ref)
    sorted.push(cell)
  }
  visit(root)
  return sorted.toReversed()
}

/** A set bit marks the end of the data where the last byte isn't full. */
function readContent({ data, isPadded }: { data: Uint8Array; isPadded: boolean }): {
  data: Uint8Array
  bitLength: number
} {
  if (!isPadded) return { data, bitLength: data.length * 8 }
  const last = data[data.length - 1]
  if (!last) throw new KelvraLocalError('The bag of cells is damaged')
  // This keeps only the lowest set bit. A single byte 10100000 gives 32, whose log2 is 5, so 8 - 1
  // - 5 = 2 bits are left, and the byte becomes 10000000.
  const endBit = last & -last
  data[data.length - 1] = last - endBit
  const bitLength = data.length * 8 - 1 - Math.log2(endBit)
  // A last byte of 128 held nothing but the end mark, and is dropped.
  return { data: data.slice(0, Math.ceil(bitLength / 8)), bitLength }
}

/**
 * 255 takes 1 byte, 256 takes 2.
 */
const countBytes = (value: number): number => Math.max(1, Math.ceil(value.toString(2).length / 8))

const toBytes = (value: number, size: number): Uint8Array =>
  bytesHelpers.hexToBytes(value.toString(16).padStart(size * 2, '0'))

/** CRC-32C, lowest byte first. */
function getChecksum(bytes: Uint8Array): Uint8Array {
  // CRC-32C starts with all 32 bits set and inverts them at the end.
  let crc = -1
  for (const byte of bytes) {
    crc ^= byte
    for (let i = 0; i < 8; i += 1) crc = crc & 1 ? (crc >>> 1) ^ 0x82f63b78 : crc >>> 1
  }
  return Uint8Array.from([0, 8, 16, 24], (shift) => (~crc >>> shift) & 255)
}
