import type { MessageTable } from '../messageTable'

/** Numbers from 200. They serve all chains of the Bitcoin family, which go by `coin_name`. */
export const bitcoinMessages = {
  /** Coins that some of these keys open together. */
  Multisig: { m: '1 uint', pubkeys: '2 bytes[]' },
  GetAddress: {
    $: 200,
    address_n: '1 uint[]',
    coin_name: '2 string',
    show_display: '3 bool',
    multisig: '4 Multisig',
    script_type: '5 InputScriptType',
  },
  Address: { $: 201, address: '1 string' },

  SignMessage: {
    $: 202,
    address_n: '1 uint[]',
    message: '2 bytes',
    coin_name: '3 string',
    script_type: '4 InputScriptType',
    /** The signature doesn't tell the kind of address. */
    no_script_type: '5 bool',
    is_bip322_simple: '6 bool',
  },
  MessageSignature: { $: 203, address: '1 string', signature: '2 bytes' },
  VerifyMessage: {
    $: 204,
    address: '1 string',
    signature: '2 bytes',
    message: '3 bytes',
    coin_name: '4 string',
  },

  SignPsbt: { $: 205, psbt: '1 bytes', coin_name: '2 string' },
  SignedPsbt: { $: 206, psbt: '1 bytes' },

  /** The device asks for the transaction piece by piece, and for those whose coins it spends. */
  SignTx: {
    $: 207,
    inputs_count: '1 uint',
    outputs_count: '2 uint',
    coin_name: '3 string',
    version: '4 uint',
    lock_time: '5 uint',
  },
  TxRequestDetails: {
    request_index: '1 uint',
    /** Of an earlier transaction; missing for the one that gets signed. */
    tx_hash: '2 bytes',
    extra_data_len: '3 uint',
    extra_data_offset: '4 uint',
  },
  TxRequestSerialized: { signature_index: '1 uint', signature: '2 bytes', serialized_tx: '3 bytes' },
  TxRequest: {
    $: 208,
    request_type: '1 TxRequestType',
    details: '2 TxRequestDetails',
    serialized: '3 TxRequestSerialized',
  },
  TxInput: {
    address_n: '1 uint[]',
    prev_hash: '2 bytes',
    prev_index: '3 uint',
    script_sig: '4 bytes',
    sequence: '5 uint',
    script_type: '6 InputScriptType',
    amount: '7 amount',
  },
  TxOutput: {
    address: '1 string',
    address_n: '2 uint[]',
    amount: '3 amount',
    script_type: '4 OutputScriptType',
    op_return_data: '5 bytes',
  },
  /** Of an earlier transaction. */
  TxOutputBin: { amount: '1 amount', script_pubkey: '2 bytes' },
  Tx: {
    version: '1 int',
    inputs: '2 TxInput[]',
    bin_outputs: '3 TxOutputBin[]',
    lock_time: '4 uint',
    outputs: '5 TxOutput[]',
    inputs_cnt: '6 uint',
    outputs_cnt: '7 uint',
    extra_data: '8 bytes',
    extra_data_len: '9 uint',
    timestamp: '10 uint',
    version_group_id: '11 uint',
    expiry: '12 uint',
    branch_id: '13 uint',
  },
  TxAck: { $: 209, tx: '1 Tx' },
} as const satisfies MessageTable
