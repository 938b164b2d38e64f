import { sha256 } from '@noble/hashes/sha2.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

const writeNumber = (_name: string, value: unknown) => (typeof value === 'bigint' ? value.toString() : value)

/** Of what a transaction does, without what is new at each try: its number, its end, its fee. */
export const identifyWork = (work: unknown): string =>
  bytesHelpers.bytesToHex(sha256(bytesHelpers.toBuffer(JSON.stringify(work, writeNumber), 'utf8')))
