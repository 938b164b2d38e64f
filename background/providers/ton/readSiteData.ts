import { readBagOfCellsText, writeBagOfCells } from '@chains/ton/cells/bagOfCells'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readFields } from '@shared/helpers/readFields'
import { readOrRefuse } from '../readOrRefuse'

/** A cell that a site wants signed, as hex, and the number of the schema by which it reads it. */
export const readSiteData = (asked: unknown): { message: string; schemaCrc: number } =>
  readOrRefuse(() => {
    const { schema_crc: schemaCrc, cell } = readFields(asked)
    if (typeof schemaCrc !== 'number' || schemaCrc >>> 0 !== schemaCrc || typeof cell !== 'string') {
      throw new Error('A cell and the number of its schema are needed')
    }
    return { message: bytesHelpers.bytesToHex(writeBagOfCells(readBagOfCellsText(cell))), schemaCrc }
  })
