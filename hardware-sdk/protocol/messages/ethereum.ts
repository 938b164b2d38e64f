import type { MessageTable } from '../messageTable'

const transaction = {
  address_n: '1 uint[]',
  nonce: '2 bytes',
  gas_limit: '3 bytes',
  to: '4 string',
  value: '5 bytes',
  chain_id: '6 uint',
  /** Of all data. What the first piece lacks, the device asks for. */
  data_length: '7 uint',
  data_initial_chunk: '8 bytes',
} as const

const newerTransaction = {
  ...transaction,
  max_gas_fee: '9 bytes',
  max_priority_fee: '10 bytes',
  access_list: '11 EthereumAccessList[]',
} as const

/** What older firmware knows by these names, and newer firmware by longer ones. */
const renamed = {
  EthereumGetAddress: { $: 300, address_n: '1 uint[]', show_display: '2 bool', chain_id: '3 uint' },
  EthereumAddress: { $: 301, address: '1 string' },
  EthereumSignTx: { $: 302, ...transaction, gas_price: '9 bytes', tx_type: '10 uint' },
  EthereumSignTxEIP1559: { $: 303, ...newerTransaction },
  EthereumTxRequest: {
    $: 304,
    data_length: '1 uint',
    signature_v: '2 uint',
    signature_r: '3 bytes',
    signature_s: '4 bytes',
    authorization_signatures: '5 EthereumAuthorizationSignature[]',
  },
  EthereumTxAck: { $: 305, data_chunk: '1 bytes' },
  EthereumSignMessage: { $: 306, address_n: '1 uint[]', message: '2 bytes', chain_id: '3 uint' },
  EthereumMessageSignature: { $: 307, address: '1 string', signature: '2 bytes' },
  EthereumVerifyMessage: {
    $: 308,
    signature: '1 bytes',
    message: '2 bytes',
    address: '3 bytes',
    chain_id: '4 uint',
  },
  EthereumSignTypedData: {
    $: 309,
    address_n: '1 uint[]',
    primary_type: '2 string',
    metamask_v4_compat: '3 bool',
    chain_id: '4 uint',
  },
  EthereumStructRequest: { $: 310, name: '1 string' },
  EthereumStructAck: { $: 311, members: '1 EthereumField[]' },
  /** The way to a value: 0 for the domain or 1 for the message, then the places of fields and items. */
  EthereumValueRequest: { $: 312, member_path: '1 uint[]' },
  /** A list tells how long it is, a struct only that it is there. */
  EthereumValueAck: { $: 313, value: '1 bytes', is_missing: '2 bool' },
  EthereumSignTypedHash: {
    $: 314,
    address_n: '1 uint[]',
    domain_hash: '2 bytes',
    message_hash: '3 bytes',
    chain_id: '4 uint',
  },
} as const satisfies MessageTable

function rename<Table extends MessageTable>(
  table: Table,
): { [Name in keyof Table & string as `${Name}Kelvra`]: Table[Name] }
function rename(table: MessageTable): MessageTable {
  return Object.fromEntries(
    Object.entries(table).map(([name, fields]) => [`${name}Kelvra`, { ...fields, $: Number(fields.$) + 20 }]),
  )
}

/** Numbers from 300. */
export const ethereumMessages = {
  ...renamed,
  ...rename(renamed),
  EthereumSignMessageEIP712: {
    $: 315,
    address_n: '1 uint[]',
    domain_hash: '2 bytes',
    message_hash: '3 bytes',
  },
  EthereumSignTxEIP7702Kelvra: {
    $: 335,
    ...newerTransaction,
    authorization_list: '12 EthereumAuthorization[]',
  },
  EthereumAccessList: { address: '1 string', storage_keys: '2 bytes[]' },
  EthereumAuthorizationSignature: { y_parity: '1 uint', r: '2 bytes', s: '3 bytes' },
  /** The device signs it where its signature is missing. */
  EthereumAuthorization: {
    address_n: '1 uint[]',
    chain_id: '2 uint',
    address: '3 string',
    nonce: '4 bytes',
    signature: '5 EthereumAuthorizationSignature',
  },
  EthereumField: { name: '1 string', type: '2 EthereumFieldType' },
  EthereumFieldType: {
    data_type: '1 EthereumDataType',
    /** Bytes of a value, items of a list, or fields of a struct. */
    size: '2 uint',
    entry_type: '3 EthereumFieldType',
    struct_name: '4 string',
  },
} as const satisfies MessageTable
