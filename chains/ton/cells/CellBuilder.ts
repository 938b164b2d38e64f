/*
 * Packs values into one cell, highest bit first. Numbers, bytes, coins and addresses all end up in
 * `storeBit`, which moves the shared write position and keeps the bit limit; references are
 * counted apart. A store that throws may leave its first bits written, so a builder is of no use
 * after a failure.
 */
import { KelvraLocalError } from '@shared/errors'
import type { TonAddress } from '../addresses/tonAddress'
import { Cell, MAX_CELL_BITS, MAX_CELL_REFS } from './Cell'

/** Writes a cell from its first bit on; coins and addresses by TON's schema `block.tlb`. */
export class CellBuilder {
  private readonly data = new Uint8Array(Math.ceil(MAX_CELL_BITS / 8))
  private bitLength = 0
  private readonly refs: Cell[] = []

  storeBit(bit: boolean): this {
    if (this.bitLength === MAX_CELL_BITS) throw new KelvraLocalError('The cell is full')
    // Bit 10, for example, is in byte 10 >> 3 = 1 under the mask 128 >> 2 = 32.
    if (bit) this.data[this.bitLength >> 3] |= 128 >> (this.bitLength & 7)
    this.bitLength += 1
    return this
  }

  storeUint(value: number | bigint, width: number): this {
    // Even 0 has one digit, so a width of 0 is refused.
    const bits = BigInt(value).toString(2).padStart(width, '0')
    if (value < 0 || bits.length > width)
      throw new KelvraLocalError(`${value} doesn't fit into ${width} bits`)
    for (const bit of bits) this.storeBit(bit === '1')
    return this
  }

  storeBytes(bytes: Uint8Array): this {
    for (const byte of bytes) this.storeUint(byte, 8)
    return this
  }

  storeCoins(amount: bigint): this {
    // Zero has one binary digit, and would otherwise get a length of 1 and a zero byte.
    if (amount === 0n) return this.storeUint(0, 4)
    // 1000 has 10 binary digits, so it takes 2 bytes and 4 + 16 = 20 bits in all. An amount of
    // more than 15 bytes fails, as its length doesn't fit into 4 bits.
    const byteLength = Math.ceil(amount.toString(2).length / 8)
    return this.storeUint(byteLength, 4).storeUint(amount, byteLength * 8)
  }

  storeAddress({ workchain, hash }: TonAddress): this {
    // Workchain -1 becomes 255 in its 8 bits.
    return this.storeUint(0b100, 3)
      .storeUint(BigInt.asUintN(8, BigInt(workchain)), 8)
      .storeBytes(hash)
  }

  storeRef(cell: Cell): this {
    if (this.refs.length === MAX_CELL_REFS) throw new KelvraLocalError('The cell is full')
    this.refs.push(cell)
    return this
  }

  /** The cell's bits and references, not the cell. */
  storeContent({ data, bitLength, refs }: Cell): this {
    for (let i = 0; i < bitLength; i += 1) this.storeBit((data[i >> 3] & (128 >> (i & 7))) !== 0)
    for (const ref of refs) this.storeRef(ref)
    return this
  }

  /** In this cell if there is room, which costs less, else as a reference; a bit before it tells which. */
  storeHereOrAsRef(cell: Cell): this {
    // The 1 is for the telling bit itself. An exotic cell goes in as a reference, since copied
    // content would lose its `isExotic` mark.
    const hasRoom =
      this.bitLength + 1 + cell.bitLength <= MAX_CELL_BITS &&
      this.refs.length + cell.refs.length <= MAX_CELL_REFS &&
      !cell.isExotic
    return hasRoom ? this.storeBit(false).storeContent(cell) : this.storeBit(true).storeRef(cell)
  }

  build(): Cell {
    const { bitLength, refs } = this
    // Both are copied, so that later stores can't change a built cell, whose hash is already
    // computed.
    return new Cell({ data: this.data.slice(0, Math.ceil(bitLength / 8)), bitLength, refs: [...refs] })
  }
}
