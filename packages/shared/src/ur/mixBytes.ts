/** Mixing the same in once more takes it out again. */
export const mixBytes = (bytes: Uint8Array, others: Uint8Array): Uint8Array =>
  bytes.map((byte, at) => byte ^ (others[at] ?? 0))
