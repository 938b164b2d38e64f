/*
 * Runs the same file tests on two tables, one on a simulated IndexedDB and one in memory, so that
 * both keep to one behaviour. The tests of a kind share one table, and each uses paths of its own.
 * The last test packs a folder and reads the zip file's bytes by hand.
 */
import 'fake-indexeddb/auto'
import { inflateRawSync } from 'node:zlib'
import { describe, expect, it } from 'vitest'
import { createFileTable } from '../browser/fileTable'
import { createMemoryFileTable } from '../memory/fileTable'
import { createArchive } from './createArchive'
import { createFiles } from './createFiles'

describe.each([
  { kind: 'IndexedDB', createTable: createFileTable },
  { kind: 'memory', createTable: createMemoryFileTable },
])('files on $kind', ({ createTable }) => {
  const table = createTable()
  const files = createFiles({ table })

  it('writes, appends, moves and removes, and finds everything again after a restart', async () => {
    await files.write({ path: 'file:///documents/a/one.txt', content: 'old and longer' })
    await files.write({ path: '/documents/a/one.txt', content: 'é' })
    // These start without waiting for each other. The "123" expected below holds only if appends
    // run one by one, in the order of their calls.
    await Promise.all(
      ['1', '2', '3'].map((content) => files.append({ path: '/documents/a/one.txt', content })),
    )
    // Its path starts with "/documents/a" too, but it must stay where it is when that folder
    // moves.
    await files.write({ path: '/documents/a0', content: 'a neighbour by name' })
    await files.move({ from: '/documents/a', to: '/documents/b' })

    // Nothing but the table is handed on, so whatever this one finds was kept there.
    const again = createFiles({ table })
    expect(await again.readText('/documents/b/one.txt')).toBe('é123')
    // The size counts bytes: "é" takes two in UTF-8 and the three digits one each, which makes 5.
    expect(await again.info('/documents/b/one.txt')).toMatchObject({
      name: 'one.txt',
      size: 5,
      isFolder: false,
    })
    expect((await again.list('/documents')).map((file) => file.name)).toEqual(['a0', 'b'])

    await again.remove('/documents/b')
    expect(await again.info('/documents/b/one.txt')).toBeUndefined()
  })

  it('refuses what no file system could do, and leaves the files as they were', async () => {
    await files.write({ path: '/x/file', content: 'kept' })
    await expect(files.readText('/x/none')).rejects.toMatchObject({ reason: 'missing' })
    await expect(files.write({ path: '/x/file/below', content: '' })).rejects.toMatchObject({
      reason: 'not a folder',
    })
    await expect(files.write({ path: '/x', content: '' })).rejects.toMatchObject({ reason: 'not a file' })
    await expect(files.move({ from: '/x/file', to: '/x' })).rejects.toMatchObject({ reason: 'invalid path' })
    await expect(files.readText('/x/../documents/a0')).rejects.toMatchObject({ reason: 'invalid path' })
    expect(await files.readText('/x/file')).toBe('kept')
  })
})

it('packs a folder into a zip file', async () => {
  const files = createFiles({ table: createMemoryFileTable() })
  const text = 'line\n'.repeat(1000)
  await files.write({ path: '/logs/day/a.log', content: text })
  await createArchive({ files }).zipFolder({ folder: '/logs', to: '/logs_zip/out.zip' })

  const zip = Buffer.from(await files.readBytes('/logs_zip/out.zip'))
  // A zip entry starts with 30 fixed bytes, which hold the packed size at 18 and the length of the
  // name at 26.
  const nameEnd = 30 + zip.readUInt16LE(26)
  expect(zip.toString('utf8', 30, nameEnd)).toBe('day/a.log')
  expect(inflateRawSync(zip.subarray(nameEnd, nameEnd + zip.readUInt32LE(18))).toString()).toBe(text)
  // The end record closes with the directory's offset in four bytes and a comment's length in two,
  // hence 6 when there is no comment.
  const directoryAt = zip.readUInt32LE(zip.length - 6)
  expect(zip.readUInt32LE(directoryAt)).toBe(0x02014b50)
})
