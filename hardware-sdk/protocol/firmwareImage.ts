import { sha256 } from '@noble/hashes/sha2.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

const { bytesToHex, utf8ToBytes, bytesToText } = bytesHelpers

export type ImageDescription = {
  model: string
  part: 'firmware' | 'ble' | 'boot' | 'resource'
  version: string
  isBitcoinOnly?: boolean
}

const mark = utf8ToBytes('KFWI')
/** The mark, the length of the header, four bytes for later, and the length of the content. */
const lengthsSize = 16
const hashSize = 32
const descriptionStart = lengthsSize + hashSize

/** An image tells in its header how long it is. */
export function checkBootloaderLength(image: Uint8Array): boolean {
  if (image.length < lengthsSize) return false
  const header = new DataView(image.buffer, image.byteOffset, lengthsSize)
  return header.getUint32(4, true) + header.getUint32(12, true) === image.length
}

/** Whether all of an image is there, as its maker wrote it. */
export function isWholeImage(image: Uint8Array): boolean {
  const hash = bytesToHex(sha256(image.subarray(descriptionStart)))
  return checkBootloaderLength(image) && bytesToHex(image.subarray(lengthsSize, descriptionStart)) === hash
}

export function writeFirmwareImage(description: ImageDescription, content: Uint8Array): Uint8Array {
  const told = utf8ToBytes(JSON.stringify(description))
  const lengths = new Uint8Array(lengthsSize)
  lengths.set(mark)
  const view = new DataView(lengths.buffer)
  view.setUint32(4, descriptionStart + told.length, true)
  view.setUint32(12, content.length, true)
  return concatBytes(lengths, sha256(concatBytes(told, content)), told, content)
}

/** Of a whole image. */
export function readFirmwareImage(image: Uint8Array): { description: ImageDescription; content: Uint8Array } {
  const start = new DataView(image.buffer, image.byteOffset).getUint32(4, true)
  return {
    description: JSON.parse(bytesToText(image.subarray(descriptionStart, start))),
    content: image.subarray(start),
  }
}
