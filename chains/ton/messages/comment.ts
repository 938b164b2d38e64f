import { concatBytes } from '@noble/hashes/utils.js'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { writeBagOfCellsText } from '../cells/bagOfCells'
import type { Cell } from '../cells/Cell'
import { CellBuilder } from '../cells/CellBuilder'
import { CellReader } from '../cells/CellReader'

const bytesPerCell = 127

/** In TEP-64's snake format, what doesn't fit into a cell goes on in the next one, also in the middle of a letter. */
function buildCommentCell(text: string): Cell {
  const bytes = concatBytes(new Uint8Array(4), bytesHelpers.utf8ToBytes(text))
  const buildFrom = (at: number, next?: Cell): Cell => {
    const builder = new CellBuilder().storeBytes(bytes.slice(at, at + bytesPerCell))
    return (next ? builder.storeRef(next) : builder).build()
  }
  let at = Math.floor((bytes.length - 1) / bytesPerCell) * bytesPerCell
  let cell = buildFrom(at)
  while (at > 0) {
    at -= bytesPerCell
    cell = buildFrom(at, cell)
  }
  return cell
}

export const encodeComment = (memo: string): string => writeBagOfCellsText(buildCommentCell(memo))

/** From behind the four zero bytes that say it is a text. */
export function readCommentText(start: CellReader): string {
  const parts: Uint8Array[] = []
  for (let reader: CellReader | undefined = start; reader;) {
    if (reader.bitsLeft % 8 !== 0) throw new KelvraLocalError('Not a text')
    parts.push(reader.readBytes(reader.bitsLeft / 8))
    reader = reader.refsLeft > 0 ? new CellReader(reader.readRef()) : undefined
  }
  return bytesHelpers.bytesToText(concatBytes(...parts))
}
