/** Each message begins with these three bytes, its number (2 bytes) and the length of its payload (4 bytes). */
export const MESSAGE_TOP_CHAR = 'K'
export const MESSAGE_HEADER_BYTE = '~'
/** Number and length. */
export const COMMON_HEADER_SIZE = 6
/** No message is longer; a length above it is no length. */
export const MAX_PAYLOAD_SIZE = 16 * 1024 * 1024

const start = [MESSAGE_TOP_CHAR, MESSAGE_HEADER_BYTE, MESSAGE_HEADER_BYTE].map((char) => char.charCodeAt(0))

export const HEADER_SIZE = start.length + COMMON_HEADER_SIZE

export const startsMessage = (bytes: Uint8Array): boolean =>
  bytes.length >= HEADER_SIZE && start.every((byte, index) => bytes[index] === byte)

export function frameMessage({ number, payload }: { number: number; payload: Uint8Array }): Uint8Array {
  const framed = new Uint8Array(HEADER_SIZE + payload.length)
  framed.set(start)
  const view = new DataView(framed.buffer)
  view.setUint16(start.length, number)
  view.setUint32(start.length + 2, payload.length)
  framed.set(payload, HEADER_SIZE)
  return framed
}

/** Each part has memory of its own: what sends it may copy all that it is a part of. */
export const splitIntoWrites = (framed: Uint8Array, mtuSize: number): Uint8Array[] =>
  Array.from({ length: Math.ceil(framed.length / mtuSize) }, (_, index) =>
    framed.slice(index * mtuSize, (index + 1) * mtuSize),
  )
