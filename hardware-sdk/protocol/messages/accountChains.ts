import type { MessageTable } from '../messageTable'

/** Numbers from 400. */
export const accountChainsMessages = {
  NearGetAddress: { $: 400, address_n: '1 uint[]', show_display: '2 bool' },
  NearAddress: { $: 401, address: '1 string' },
  NearSignTx: { $: 402, address_n: '1 uint[]', raw_tx: '2 bytes' },
  NearSignedTx: { $: 403, signature: '1 bytes' },
} as const satisfies MessageTable
