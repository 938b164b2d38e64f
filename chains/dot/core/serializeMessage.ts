import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'

const { bytesToText, hexToBytes, utf8ToBytes } = bytesHelpers
const [opening, closing] = ['<Bytes>', '</Bytes>']

/** Sites send texts, or bytes as hex. Between the two marks, no message can be a transaction. */
export function serializeMessage(message: string): Uint8Array {
  const isHex = hexHelpers.isHexString(message) && message.length % 2 === 0
  const bytes = isHex ? hexToBytes(message) : utf8ToBytes(message)
  const text = bytesToText(bytes)
  if (text.startsWith(opening) && text.endsWith(closing)) return bytes
  return Uint8Array.from([...utf8ToBytes(opening), ...bytes, ...utf8ToBytes(closing)])
}
