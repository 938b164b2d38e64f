import type { MessageTable } from '../messageTable'

/** What no single chain owns. */
export const keyMessages = {
  BatchGetPublickeysPath: { address_n: '1 uint[]', show_display: '2 bool' },
  BatchGetPublickeys: {
    $: 100,
    paths: '1 BatchGetPublickeysPath[]',
    ecdsa_curve_name: '2 string',
    include_node: '3 bool',
  },
  HDNode: {
    depth: '1 uint',
    fingerprint: '2 uint',
    child_num: '3 uint',
    chain_code: '4 bytes',
    public_key: '5 bytes',
  },
  EcdsaPublicKeys: { $: 101, public_keys: '1 bytes[]', hd_nodes: '2 HDNode[]', root_fingerprint: '3 uint' },
  CipherKeyValue: {
    $: 102,
    address_n: '1 uint[]',
    key: '2 string',
    value: '3 bytes',
    encrypt: '4 bool',
    ask_on_encrypt: '5 bool',
    ask_on_decrypt: '6 bool',
    iv: '7 bytes',
  },
  CipheredKeyValue: { $: 103, value: '1 bytes' },
} as const satisfies MessageTable
