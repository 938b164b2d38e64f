/*
 * Takes values out of one cell in the order in which they were written. Bits and references have
 * separate positions that only move forward, and the cell itself stays unchanged, so several
 * readers can go over it independently. Reading past the end throws.
 */
import { KelvraLocalError } from '@shared/errors'
import type { TonAddress } from '../addresses/tonAddress'
import type { Cell } from './Cell'
import { CellBuilder } from './CellBuilder'

/** Reads a cell from its first bit on; coins and addresses by TON's schema `block.tlb`. */
export class CellReader {
  private readonly cell: Cell
  private bitAt = 0
  private refAt = 0

  constructor(cell: Cell) {
    this.cell = cell
  }

  get bitsLeft(): number {
    return this.cell.bitLength - this.bitAt
  }

  get refsLeft(): number {
    return this.cell.refs.length - this.refAt
  }

  readBit(): boolean {
    if (this.bitsLeft === 0) throw new KelvraLocalError('The cell ends too early')
    const bit = (this.cell.data[this.bitAt >> 3] & (128 >> (this.bitAt & 7))) !== 0
    this.bitAt += 1
    return bit
  }

  /**
   * A width of 0 reads nothing and gives 0, which `readCoins` needs for an amount of zero.
   */
  readUint(width: number): bigint {
    let value = 0n
    for (let i = 0; i < width; i += 1) value = value * 2n + (this.readBit() ? 1n : 0n)
    return value
  }

  readBytes(length: number): Uint8Array {
    return Uint8Array.from({ length }, () => Number(this.readUint(8)))
  }

  readCoins(): bigint {
    return this.readUint(Number(this.readUint(4)) * 8)
  }

  /** Nothing where the field is left empty. */
  readAddress(): TonAddress | undefined {
    // An empty field takes just these 2 bits. An account has the bits 10 and then a 0, the 0b100
    // that `storeAddress` writes.
    const kind = this.readUint(2)
    if (kind === 0n) return undefined
    if (kind !== 2n || this.readBit()) throw new KelvraLocalError('Not the address of an account')
    // The byte 255 reads as workchain -1.
    return { workchain: Number(BigInt.asIntN(8, this.readUint(8))), hash: this.readBytes(32) }
  }

  readRef(): Cell {
    if (this.refsLeft === 0) throw new KelvraLocalError('The cell ends too early')
    this.refAt += 1
    return this.cell.refs[this.refAt - 1]
  }

  /** All that is left, as a cell of its own. */
  readRest(): Cell {
    // Moves this reader to its end. The result is an ordinary cell, even if the source was exotic.
    const builder = new CellBuilder()
    while (this.bitsLeft > 0) builder.storeBit(this.readBit())
    while (this.refsLeft > 0) builder.storeRef(this.readRef())
    return builder.build()
  }
}
