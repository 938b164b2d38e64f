/*
 * Packs a folder with its subfolders into one ZIP file. Each file is read, compressed and given a
 * header; a directory of all files and an end record follow. The whole archive is put together in
 * memory and written at once.
 */
import type { Archive } from '../ports/archive'
import type { FileInfo, Files } from '../ports/files'
import { joinBytes } from './joinBytes'

// ZIP files, as the published APPNOTE.TXT has them.

const crcTable = Uint32Array.from({ length: 256 }, (_, byte) => {
  let value = byte
  for (let bit = 0; bit < 8; bit += 1) value = value & 1 ? (value >>> 1) ^ 0xedb88320 : value >>> 1
  return value
})

function crc32(bytes: Uint8Array): number {
  let crc = 0xffffffff
  // The lowest byte picks the table's entry, which stands for eight steps of one bit each.
  for (const byte of bytes) crc = (crc >>> 8) ^ (crcTable[(crc ^ byte) & 0xff] ?? 0)
  // Bit operations give signed numbers; the shift by 0 makes the sum unsigned again. No bytes at
  // all give 0.
  return (crc ^ 0xffffffff) >>> 0
}

async function deflate(bytes: Uint8Array<ArrayBuffer>): Promise<Uint8Array> {
  // ZIP wants the bare deflate data, without the header and checksum that plain 'deflate' adds.
  const stream = new Blob([bytes]).stream().pipeThrough(new CompressionStream('deflate-raw'))
  return new Uint8Array(await new Response(stream).arrayBuffer())
}

type Field = { size: 2 | 4; value: number }
const short = (value: number): Field => ({ size: 2, value })
const long = (value: number): Field => ({ size: 4, value })

function pack(fields: readonly Field[]): Uint8Array {
  const view = new DataView(new ArrayBuffer(fields.reduce((sum, field) => sum + field.size, 0)))
  let at = 0
  for (const { size, value } of fields) {
    // ZIP numbers have their lowest byte first, hence the true.
    if (size === 2) view.setUint16(at, value, true)
    else view.setUint32(at, value, true)
    at += size
  }
  return new Uint8Array(view.buffer)
}

/**
 * Local time in two fields of 16 bits, with seconds halved to fit: 13:45:30 is 13 * 2048 + 45 * 32
 * + 15 = 28079. Years count from 1980.
 */
function timeFields(time: number): Field[] {
  const date = new Date(time)
  return [
    short((date.getHours() << 11) | (date.getMinutes() << 5) | (date.getSeconds() >> 1)),
    short(((date.getFullYear() - 1980) << 9) | ((date.getMonth() + 1) << 5) | date.getDate()),
  ]
}

async function filesBelow({ files, folder }: { files: Files; folder: string }): Promise<FileInfo[]> {
  const entries = await files.list(folder)
  // A folder is replaced by the files below it, so an empty folder leaves no trace in the archive.
  const found = entries.map((entry) => (entry.isFolder ? filesBelow({ files, folder: entry.path }) : [entry]))
  return (await Promise.all(found)).flat()
}

const utf8Names = 0x0800
const deflated = 8

export function createArchive({ files }: { files: Files }): Archive {
  return {
    zipFolder: async ({ folder, to }) => {
      // The path as the files know it, since the length of a differently written one would cut the
      // names wrongly. Below "/cache/logs", "/cache/logs/a.log" is named "a.log".
      const root = (await files.info(folder))?.path ?? folder
      const bodies: Uint8Array[] = []
      const directory: Uint8Array[] = []
      let offset = 0
      for (const file of await filesBelow({ files, folder })) {
        const content = await files.readBytes(file.path)
        const packed = await deflate(content)
        const name = new TextEncoder().encode(file.path.slice(root.length + 1))
        // The same fields stand before each file and in the directory at the end.
        const common = [
          short(20),
          short(utf8Names),
          short(deflated),
          ...timeFields(file.modifiedAt),
          long(crc32(content)),
          long(packed.length),
          long(content.length),
          short(name.length),
          short(0),
        ]
        const body = joinBytes([pack([long(0x04034b50), ...common]), name, packed])
        // Comment length, disk number, two kinds of attributes, and where the file's own header
        // starts.
        const place = [short(0), short(0), short(0), long(0), long(offset)]
        directory.push(pack([long(0x02014b50), short(20), ...common, ...place]), name)
        bodies.push(body)
        // A header takes 30 bytes. With a name of 5 and 10 packed bytes, the next file starts 45
        // further on.
        offset += body.length
      }
      const index = joinBytes(directory)
      const count = short(bodies.length)
      const end = [
        long(0x06054b50),
        short(0),
        short(0),
        count,
        count,
        long(index.length),
        long(offset),
        short(0),
      ]
      await files.write({ path: to, content: joinBytes([...bodies, index, pack(end)]) })
    },
  }
}
