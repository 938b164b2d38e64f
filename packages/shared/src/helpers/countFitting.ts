import { bytesHelpers } from '@shared/helpers/bytesHelpers'

/** How many characters of a text there is room for: some have several bytes. */
export function countFitting({
  text,
  maxLength = Infinity,
  maxBytes = Infinity,
}: {
  text: string
  maxLength?: number
  maxBytes?: number
}): number {
  let [length, bytes] = [0, 0]
  for (const letter of text) {
    bytes += bytesHelpers.utf8ToBytes(letter).length
    if (bytes > maxBytes || length + letter.length > maxLength) return length
    length += letter.length
  }
  return length
}
