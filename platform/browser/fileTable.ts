/*
 * Keeps files in IndexedDB, with entries by path and contents in pieces under their content id and
 * index. Each piece of work gets one transaction over both stores, so its changes are stored
 * together or not at all.
 */
import type { DBSchema } from 'idb'
import type { FileEntry, FileTable } from '../common/fileTable'
import { createDatabase } from './createDatabase'

type Schema = DBSchema & {
  entries: { key: string; value: FileEntry }
  pieces: { key: [contentId: string, index: number]; value: Uint8Array }
}

/** "0" follows "/" in the order of keys, so this holds exactly the paths below the folder. */
const below = (folder: string) => IDBKeyRange.bound(`${folder}/`, `${folder}0`, true, true)
/**
 * Keys sort by id, then by index, so `getAll` gives the pieces in their order.
 */
const piecesOf = (contentId: string) => IDBKeyRange.bound([contentId, 0], [contentId, Infinity])

export function createFileTable(): FileTable {
  const open = createDatabase<Schema>({ name: 'KelvraFiles', stores: ['entries', 'pieces'] })
  // The work should await nothing but these calls: a transaction without open requests commits by
  // itself, and later calls fail.
  return async (work) => {
    const transaction = (await open()).transaction(['entries', 'pieces'], 'readwrite')
    const entries = transaction.objectStore('entries')
    const pieces = transaction.objectStore('pieces')
    try {
      const result = await work({
        get: (path) => entries.get(path),
        put: ({ path, entry }) => entries.put(entry, path),
        remove: (path) => entries.delete(path),
        pathsBelow: (folder) => entries.getAllKeys(below(folder)),
        readPieces: (contentId) => pieces.getAll(piecesOf(contentId)),
        addPiece: ({ contentId, index, bytes }) => pieces.put(bytes, [contentId, index]),
        removePieces: (contentId) => pieces.delete(piecesOf(contentId)),
      })
      // The result is given only once everything is committed.
      await transaction.done
      return result
    } catch (error) {
      // Aborting rejects `done`, which nobody awaits any more.
      transaction.done.catch(() => undefined)
      try {
        transaction.abort()
      } catch {
        // It has ended by itself; nothing is left to undo.
      }
      throw error
    }
  }
}
