import type { MessageTable } from '../messageTable'

/** Numbers from 340. */
export const confluxMessages = {
  ConfluxGetAddress: { $: 340, address_n: '1 uint[]', chain_id: '2 uint', show_display: '3 bool' },
  ConfluxAddress: { $: 341, address: '1 string' },
  ConfluxSignTx: {
    $: 342,
    address_n: '1 uint[]',
    nonce: '2 bytes',
    gas_price: '3 bytes',
    gas_limit: '4 bytes',
    to: '5 string',
    value: '6 bytes',
    epoch_height: '7 bytes',
    storage_limit: '8 bytes',
    chain_id: '9 uint',
    data_length: '10 uint',
    data_initial_chunk: '11 bytes',
  },
  ConfluxTxRequest: {
    $: 343,
    data_length: '1 uint',
    signature_v: '2 uint',
    signature_r: '3 bytes',
    signature_s: '4 bytes',
  },
  ConfluxTxAck: { $: 344, data_chunk: '1 bytes' },
  ConfluxSignMessage: { $: 345, address_n: '1 uint[]', message: '2 bytes' },
  ConfluxMessageSignature: { $: 346, address: '1 string', signature: '2 bytes' },
  ConfluxSignMessageCIP23: { $: 347, address_n: '1 uint[]', domain_hash: '2 bytes', message_hash: '3 bytes' },
} as const satisfies MessageTable
