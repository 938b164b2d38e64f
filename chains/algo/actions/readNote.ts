import { bytesHelpers } from '@shared/helpers/bytesHelpers'

/** Sites put single bytes there that are no text. */
export function readNote(note: Uint8Array): string {
  const text = new TextDecoder().decode(note)
  return text.length === 1 ? `0x${bytesHelpers.bytesToHex(note)}` : text
}
