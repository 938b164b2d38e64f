import type { Cell } from './Cell'
import { CellBuilder } from './CellBuilder'
import { CellReader } from './CellReader'

// `Hashmap` of TON's schema `block.tlb`.

/** What a dictionary has under a key. Each of its cells names some of the key's bits, and the next bit chooses the way. */
export function findInDictionary({ root, key }: { root: Cell; key: Uint8Array }): CellReader | undefined {
  const wanted = new CellReader(new CellBuilder().storeBytes(key).build())
  let reader = new CellReader(root)
  for (;;) {
    for (const bit of readLabel({ reader, most: wanted.bitsLeft })) {
      if (bit !== wanted.readBit()) return undefined
    }
    if (wanted.bitsLeft === 0) return reader
    const [left, right] = [reader.readRef(), reader.readRef()]
    reader = new CellReader(wanted.readBit() ? right : left)
  }
}

/** Written in the shortest of three ways. */
function readLabel({ reader, most }: { reader: CellReader; most: number }): boolean[] {
  const readBits = (length: number) => Array.from({ length }, () => reader.readBit())
  const readLength = () => Number(reader.readUint(most.toString(2).length))
  if (!reader.readBit()) {
    let length = 0
    while (reader.readBit()) length += 1
    return readBits(length)
  }
  if (!reader.readBit()) return readBits(readLength())
  const repeated = reader.readBit()
  return Array.from({ length: readLength() }, () => repeated)
}
