/*
 * Builds a file system on a table that knows only records and pieces of content. Paths are
 * normalised first, and each operation then does its work on the records within one call of the
 * table. A record holds a file's size, its number of pieces and the id under which the pieces lie,
 * so the content is independent of the path.
 */
import { FileError } from '../ports/FileError'
import type { FileContent, FileInfo, Files } from '../ports/files'
import type { FileEntry, FileRecords, FileTable } from './fileTable'
import { joinBytes } from './joinBytes'
import { normalisePath } from './normalisePath'

const toBytes = (content: FileContent) =>
  typeof content === 'string' ? new TextEncoder().encode(content) : content
/**
 * "/a/b" gives "/a", and "/a" gives "", the root, which has no record of its own.
 */
const parentOf = (path: string) => path.slice(0, path.lastIndexOf('/'))

const toInfo = ({ path, entry }: { path: string; entry: FileEntry }): FileInfo => ({
  path,
  name: path.slice(path.lastIndexOf('/') + 1),
  isFolder: entry.isFolder,
  size: entry.isFolder ? 0 : entry.size,
  modifiedAt: entry.modifiedAt,
})

async function makeFolders({ records, path }: { records: FileRecords; path: string }): Promise<void> {
  if (!path) return
  const entry = await records.get(path)
  if (entry?.isFolder) return
  if (entry) throw new FileError({ reason: 'not a folder', path })
  // Goes up until a folder exists, then creates downwards. If only "/a" is there, "/a/b/c" makes
  // "/a/b" before "/a/b/c". A file on the way stops it before anything is made.
  await makeFolders({ records, path: parentOf(path) })
  await records.put({ path, entry: { isFolder: true, modifiedAt: Date.now() } })
}

async function removeTree({ records, path }: { records: FileRecords; path: string }): Promise<void> {
  for (const each of [path, ...(await records.pathsBelow(path))]) {
    const entry = await records.get(each)
    // The pieces go first, as the record is what names them; without it they could no longer be
    // found. A path without a record passes quietly.
    if (entry && !entry.isFolder) await records.removePieces(entry.contentId)
    await records.remove(each)
  }
}

async function addContent({
  records,
  path,
  bytes,
}: {
  records: FileRecords
  path: string
  bytes: Uint8Array
}) {
  const old = await records.get(path)
  if (old?.isFolder) throw new FileError({ reason: 'not a file', path })
  // A file that exists already has its folders.
  if (!old) await makeFolders({ records, path: parentOf(path) })
  // Pieces count from 0, so the old count is the next index. A file of 2 pieces and 30 bytes that
  // gets 12 more stores piece 2, and its record then says 3 pieces and 42 bytes.
  const { contentId, pieces, size } = old ?? { contentId: crypto.randomUUID(), pieces: 0, size: 0 }
  await records.addPiece({ contentId, index: pieces, bytes })
  const entry = {
    isFolder: false as const,
    modifiedAt: Date.now(),
    contentId,
    pieces: pieces + 1,
    size: size + bytes.length,
  }
  await records.put({ path, entry })
}

/** Files and folders on a table of records. A file is kept in pieces, so that appending never copies it. */
export function createFiles({ table }: { table: FileTable }): Files {
  const readBytes = async (path: string) => {
    const from = normalisePath(path)
    const pieces = await table(async (records) => {
      const entry = await records.get(from)
      // Errors name the path as the caller wrote it, not the normalised one.
      if (!entry) throw new FileError({ reason: 'missing', path })
      if (entry.isFolder) throw new FileError({ reason: 'not a file', path })
      return records.readPieces(entry.contentId)
    })
    return joinBytes(pieces)
  }

  return {
    cacheFolder: '/cache',
    documentFolder: '/documents',
    readBytes,
    readText: async (path) => new TextDecoder().decode(await readBytes(path)),
    info: async (path) => {
      const at = normalisePath(path)
      const entry = await table((records) => records.get(at))
      return entry && toInfo({ path: at, entry })
    },
    list: async (folder) => {
      const at = normalisePath(folder)
      return table(async (records) => {
        const found: FileInfo[] = []
        for (const path of await records.pathsBelow(at)) {
          // The paths below include those in deeper folders; only direct children belong in the
          // list.
          const entry = parentOf(path) === at ? await records.get(path) : undefined
          if (entry) found.push(toInfo({ path, entry }))
        }
        return found
      })
    },
    makeFolder: async (path) => {
      const at = normalisePath(path)
      await table((records) => makeFolders({ records, path: at }))
    },
    write: async ({ path, content }) => {
      const at = normalisePath(path)
      const bytes = toBytes(content)
      await table(async (records) => {
        const old = await records.get(at)
        // With the old record gone, the content starts anew at piece 0 under a new id. A folder is
        // left alone here and refused by addContent.
        if (old && !old.isFolder) await removeTree({ records, path: at })
        await addContent({ records, path: at, bytes })
      })
    },
    append: async ({ path, content }) => {
      const at = normalisePath(path)
      const bytes = toBytes(content)
      // A missing file is created, along with its folders.
      await table((records) => addContent({ records, path: at, bytes }))
    },
    move: async ({ from, to }) => {
      const [source, target] = [normalisePath(from), normalisePath(to)]
      if (source === target) return
      // "/a" can't go into its own "/a/b". Nor can "/a/b" replace "/a", because clearing the
      // target would delete the source with it.
      const isNested = target.startsWith(`${source}/`) || source.startsWith(`${target}/`)
      if (isNested) throw new FileError({ reason: 'invalid path', path: to })
      await table(async (records) => {
        // Checked before the target is cleared, so a mistaken source doesn't cost the target its
        // content.
        if (!(await records.get(source))) throw new FileError({ reason: 'missing', path: from })
        await removeTree({ records, path: target })
        await makeFolders({ records, path: parentOf(target) })
        for (const path of [source, ...(await records.pathsBelow(source))]) {
          const entry = await records.get(path)
          // Only records move; the pieces stay where they are under the same id. From "/a" to
          // "/b", "/a/x.txt" becomes "/b" + "/x.txt".
          if (entry) await records.put({ path: target + path.slice(source.length), entry })
          await records.remove(path)
        }
      })
    },
    remove: async (path) => {
      const at = normalisePath(path)
      await table((records) => removeTree({ records, path: at }))
    },
  }
}
