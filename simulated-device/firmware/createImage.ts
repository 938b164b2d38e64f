import { writeFirmwareImage, type ImageDescription } from '@hardware-sdk/protocol/firmwareImage'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

const { utf8ToBytes } = bytesHelpers

/** Long enough to see the transfer. */
const sizes = { firmware: 128 * 1024, ble: 32 * 1024, boot: 32 * 1024 } as const

/** One file, as a tar archive. */
export function writeArchive(name: string, data: Uint8Array): Uint8Array {
  const archive = new Uint8Array(512 * (3 + Math.ceil(data.length / 512)))
  archive.set(utf8ToBytes(name))
  archive.set(utf8ToBytes(data.length.toString(8).padStart(11, '0')), 124)
  archive.set(data, 512)
  return archive
}

/** What the maker of the simulated devices publishes. There is nothing in it that anything could run. */
export const createImage = (description: ImageDescription): Uint8Array => {
  const { part, version } = description
  const content =
    part === 'resource'
      ? writeArchive('res/version.txt', utf8ToBytes(version))
      : new Uint8Array(sizes[part]).fill(version.length)
  return writeFirmwareImage(description, content)
}
