import { COMMON_HEADER_SIZE, HEADER_SIZE, MAX_PAYLOAD_SIZE, startsMessage } from './framing'
import { isMessageNumber } from './messageCodec'

type FramedMessage = { number: number; payload: Uint8Array }

function readHeader(chunk: Uint8Array) {
  const view = new DataView(chunk.buffer, chunk.byteOffset + HEADER_SIZE - COMMON_HEADER_SIZE)
  const length = view.getUint32(2)
  const isPossible = length <= MAX_PAYLOAD_SIZE && chunk.length - HEADER_SIZE <= length
  return { number: view.getUint16(0), length, isPossible }
}

/**
 * Puts chunks together to messages, for one direction of one connection. A message that was broken off gives way to
 * the next one. Throws when more arrives than belongs to a message.
 */
export function createMessageReader() {
  let current: { number: number; payload: Uint8Array; filled: number } | undefined

  const begin = (chunk: Uint8Array): Uint8Array | undefined => {
    if (!startsMessage(chunk)) return current && chunk
    const { number, length, isPossible } = readHeader(chunk)
    // Within a message it may be data that looks like a header.
    if (current && !(isPossible && isMessageNumber(number))) return chunk
    if (!isPossible) throw new RangeError('Not a possible length of a message')
    current = { number, payload: new Uint8Array(length), filled: 0 }
    return chunk.subarray(HEADER_SIZE)
  }

  return {
    isWithinMessage: (): boolean => current !== undefined,
    /** Gives the message that is complete with this chunk. */
    read: (chunk: Uint8Array): FramedMessage | undefined => {
      const data = begin(chunk)
      // What no header announced belongs to nothing that could be read.
      if (!current || !data) return undefined
      const { number, payload, filled } = current
      if (filled + data.length > payload.length) {
        current = undefined
        throw new RangeError('More data than the message has')
      }
      payload.set(data, filled)
      current.filled += data.length
      if (current.filled < payload.length) return undefined
      current = undefined
      return { number, payload }
    },
  }
}
