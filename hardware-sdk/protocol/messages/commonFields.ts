/**
 * Field sets that several messages share: each spread keeps the numbers it brings, so `path` or
 * `signature` takes 1 and the added field must take 2.
 */
export const path = { address_n: '1 uint[]' } as const
export const getAddress = { ...path, show_display: '2 bool' } as const
export const address = { address: '1 string' } as const
export const signTx = { ...path, raw_tx: '2 bytes' } as const
export const signMessage = { ...path, message: '2 bytes' } as const
export const signature = { signature: '1 bytes' } as const
export const signatureWithKey = { ...signature, public_key: '2 bytes' } as const
export const signatureWithAddress = { ...signature, address: '2 string' } as const
