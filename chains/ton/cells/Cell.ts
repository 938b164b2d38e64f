import { sha256 } from '@noble/hashes/sha2.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { KelvraLocalError } from '@shared/errors'

// Cells, their levels and their hashes, by the paper on TON's virtual machine (TVM).

export const MAX_CELL_BITS = 1023
export const MAX_CELL_REFS = 4
const maxDepth = 1024

enum ExoticType {
  prunedBranch = 1,
  library = 2,
  merkleProof = 3,
  merkleUpdate = 4,
}

type CellContent = {
  /** The bits from the first byte's highest on; what is left of the last byte is 0. */
  data: Uint8Array
  bitLength: number
  refs: Cell[]
  /** Stands for other cells, by their hashes. */
  isExotic?: boolean
}

const countBits = (mask: number): number => (mask & 1) + ((mask >> 1) & 1) + ((mask >> 2) & 1)
const toUint16 = (value: number): Uint8Array => Uint8Array.of(value >> 8, value & 255)

/** TON's unit of data: up to 1023 bits and up to four further cells. Its hash covers all that it leads to. */
export class Cell {
  readonly data: Uint8Array
  readonly bitLength: number
  readonly refs: readonly Cell[]
  readonly isExotic: boolean
  private readonly levelMask: number
  // By level: where branches are pruned, the lower levels have the hashes of the whole tree.
  private readonly hashes: Uint8Array[] = []
  private readonly depths: number[] = []

  constructor({ data, bitLength, refs, isExotic = false }: CellContent) {
    if (bitLength > MAX_CELL_BITS || refs.length > MAX_CELL_REFS)
      throw new KelvraLocalError('The cell is full')
    this.data = data
    this.bitLength = bitLength
    this.refs = refs
    this.isExotic = isExotic
    this.levelMask = isExotic
      ? this.readExoticLevelMask()
      : refs.reduce((mask, ref) => mask | ref.levelMask, 0)
    for (let level = 0; level <= 3; level += 1) this.addHash(level)
    if (this.depths[3] > maxDepth) throw new KelvraLocalError('The cells are nested too deeply')
  }

  get hash(): Uint8Array {
    return this.hashes[3]
  }

  /** As it stands in a bag of cells, without its references. */
  serialize(): Uint8Array {
    return this.describe({ levelMask: this.levelMask, data: this.getPaddedData() })
  }

  private describe({ levelMask, data }: { levelMask: number; data: Uint8Array }): Uint8Array {
    const kind = this.refs.length + (this.isExotic ? 8 : 0) + levelMask * 32
    const size = Math.ceil(this.bitLength / 8) + Math.floor(this.bitLength / 8)
    return concatBytes(Uint8Array.of(kind, size), data)
  }

  /** A set bit marks the end where the last byte isn't full. */
  private getPaddedData(): Uint8Array {
    const data = this.data.slice()
    const rest = this.bitLength % 8
    if (rest > 0) data[data.length - 1] |= 128 >> rest
    return data
  }

  private get type(): ExoticType | undefined {
    return this.isExotic ? this.data[0] : undefined
  }

  private readExoticLevelMask(): number {
    const { data, bitLength, refs } = this
    const isSized = (bits: number, refCount: number) => bitLength === bits && refs.length === refCount
    const [type, mask] = data
    if (
      type === ExoticType.prunedBranch &&
      mask >= 1 &&
      mask <= 7 &&
      isSized(16 + 272 * countBits(mask), 0)
    ) {
      return mask
    }
    if (type === ExoticType.library && isSized(264, 0)) return 0
    if (type === ExoticType.merkleProof && isSized(280, 1)) return refs[0].levelMask >> 1
    if (type === ExoticType.merkleUpdate && isSized(552, 2)) {
      return (refs[0].levelMask | refs[1].levelMask) >> 1
    }
    throw new KelvraLocalError('Unknown kind of cell')
  }

  private addHash(level: number): void {
    const { type, levelMask, refs, hashes, depths } = this
    const lowerMask = levelMask & ((1 << level) - 1)
    if (type === ExoticType.prunedBranch && lowerMask !== levelMask) {
      const [count, at] = [countBits(levelMask), countBits(lowerMask)]
      const depthAt = 2 + 32 * count + 2 * at
      hashes.push(this.data.slice(2 + 32 * at, 34 + 32 * at))
      depths.push(this.data[depthAt] * 256 + this.data[depthAt + 1])
      return
    }
    const isSameAsBelow = level > 0 && (levelMask & (1 << (level - 1))) === 0
    if (isSameAsBelow) {
      hashes.push(hashes[level - 1])
      depths.push(depths[level - 1])
      return
    }
    const isOwnData = level === 0 || type === ExoticType.prunedBranch
    const data = isOwnData ? this.getPaddedData() : hashes[level - 1]
    const refLevel = type === ExoticType.merkleProof || type === ExoticType.merkleUpdate ? level + 1 : level
    const refDepths = refs.map((ref) => ref.depths[refLevel])
    const parts = [...refDepths.map(toUint16), ...refs.map((ref) => ref.hashes[refLevel])]
    hashes.push(sha256(concatBytes(this.describe({ levelMask: lowerMask, data }), ...parts)))
    depths.push(refs.length > 0 ? Math.max(...refDepths) + 1 : 0)
  }
}
