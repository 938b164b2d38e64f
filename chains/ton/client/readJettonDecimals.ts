import { sha256 } from '@noble/hashes/sha2.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { Cell } from '../cells/Cell'
import { CellReader } from '../cells/CellReader'
import { findInDictionary } from '../cells/findInDictionary'
import { readCommentText } from '../messages/comment'

const key = sha256(bytesHelpers.utf8ToBytes('decimals'))

/** From what a jetton's contract tells of it, by TEP-64: a dictionary, or the address of a file. */
export function readJettonDecimals(content: Cell): number | undefined {
  const reader = new CellReader(content)
  const isDictionary = reader.readUint(8) === 0n
  if (!isDictionary || !reader.readBit()) return undefined
  const entry = findInDictionary({ root: reader.readRef(), key })
  if (!entry) return undefined
  const value = new CellReader(entry.readRef())
  // Zero says that a text follows.
  const text = value.readUint(8) === 0n ? readCommentText(value) : ''
  return /^\d{1,3}$/.test(text) ? Number(text) : undefined
}
