/*
 * Keeps entries and pieces of content in two maps, and starts each piece of work only when the one
 * before has ended, so that no two mix their steps.
 */
import type { FileEntry, FileRecords, FileTable } from '../common/fileTable'

export function createMemoryFileTable(): FileTable {
  const entries = new Map<string, FileEntry>()
  const contents = new Map<string, Uint8Array[]>()
  const records: FileRecords = {
    get: async (path) => entries.get(path),
    put: async ({ path, entry }) => entries.set(path, entry),
    remove: async (path) => entries.delete(path),
    pathsBelow: async (folder) =>
      [...entries.keys()].filter((path) => path.startsWith(`${folder}/`)).toSorted(),
    readPieces: async (contentId) => contents.get(contentId) ?? [],
    addPiece: async ({ contentId, bytes }) =>
      contents.set(contentId, [...(contents.get(contentId) ?? []), Uint8Array.from(bytes)]),
    removePieces: async (contentId) => contents.delete(contentId),
  }
  let last: Promise<unknown> = Promise.resolve()
  return (work) => {
    const run = last.then(() => work(records))
    // The queue goes on after a failure, while the caller still gets it through run.
    last = run.catch(() => undefined)
    return run
  }
}
