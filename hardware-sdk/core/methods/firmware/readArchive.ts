import { bytesHelpers } from '@shared/helpers/bytesHelpers'

const blockSize = 512

/** The files of a tar archive. */
export function readArchive(archive: Uint8Array): { name: string; data: Uint8Array }[] {
  const files = []
  for (let start = 0; archive[start];) {
    const readText = (offset: number, length: number) =>
      bytesHelpers.bytesToText(archive.subarray(start + offset, start + offset + length)).split('\0')[0] ?? ''
    const name = readText(0, 100)
    const size = Number.parseInt(readText(124, 12), 8)
    // A size below zero would lead back to what was read already.
    if (!(size >= 0)) throw new Error('The archive is damaged')
    const data = archive.subarray(start + blockSize, start + blockSize + size)
    // Folders are in it, too.
    if (!name.endsWith('/')) files.push({ name, data })
    start += blockSize * (1 + Math.ceil(size / blockSize))
  }
  return files
}
