/** The platform's cryptography takes no shared memory. Ordinary bytes pass uncopied, so no second secret is left. */
export function toBufferSource(bytes: Uint8Array): Uint8Array<ArrayBuffer> {
  return isOrdinary(bytes) ? bytes : new Uint8Array(bytes)
}

function isOrdinary(bytes: Uint8Array): bytes is Uint8Array<ArrayBuffer> {
  return bytes.buffer instanceof ArrayBuffer
}
