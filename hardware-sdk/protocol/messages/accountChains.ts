import type { MessageTable } from '../messageTable'
import {
  address,
  getAddress,
  path,
  signature,
  signatureWithAddress,
  signatureWithKey,
  signMessage,
  signTx,
} from './commonFields'

/** Numbers from 400. */
export const accountChainsMessages = {
  NearGetAddress: { $: 400, ...getAddress },
  NearAddress: { $: 401, ...address },
  NearSignTx: { $: 402, ...signTx },
  NearSignedTx: { $: 403, ...signature },

  StarcoinGetAddress: { $: 410, ...getAddress },
  StarcoinAddress: { $: 411, ...address },
  StarcoinGetPublicKey: { $: 412, ...getAddress },
  StarcoinPublicKey: { $: 413, public_key: '1 bytes' },
  StarcoinSignTx: { $: 414, ...signTx },
  StarcoinSignedTx: { $: 415, ...signatureWithKey },
  StarcoinSignMessage: { $: 416, ...signMessage },
  StarcoinMessageSignature: { $: 417, ...signatureWithKey },
  StarcoinVerifyMessage: { $: 418, public_key: '1 bytes', message: '2 bytes', signature: '3 bytes' },

  NEMGetAddress: { $: 420, ...getAddress, network: '3 uint' },
  NEMAddress: { $: 421, ...address },

  StellarGetAddress: { $: 425, ...getAddress },
  StellarAddress: { $: 426, ...address },

  SolanaGetAddress: { $: 430, ...getAddress },
  SolanaAddress: { $: 431, ...address },
  SolanaSignTx: { $: 432, ...signTx },
  SolanaSignedTx: { $: 433, ...signature },
  SolanaSignOffChainMessage: {
    $: 434,
    ...signMessage,
    message_version: '3 uint',
    message_format: '4 uint',
    application_domain: '5 bytes',
  },
  SolanaSignUnsafeMessage: { $: 435, ...signMessage },
  SolanaMessageSignature: { $: 436, ...signatureWithKey },

  TronGetAddress: { $: 440, ...getAddress },
  TronAddress: { $: 441, ...address },
  TronSignTx: { $: 442, ...signTx },
  TronSignedTx: { $: 443, ...signature },
  TronSignMessage: { $: 444, ...signMessage, message_type: '3 TronMessageType' },
  TronMessageSignature: { $: 445, ...signatureWithAddress },

  AptosGetAddress: { $: 450, ...getAddress },
  AptosAddress: { $: 451, ...address },
  /** Type 1 names others who sign, or pay the fee. */
  AptosSignTx: { $: 452, ...signTx, tx_type: '3 uint' },
  AptosSignedTx: { $: 453, ...signatureWithKey },
  AptosMessagePayload: {
    address: '1 string',
    chain_id: '2 string',
    application: '3 string',
    nonce: '4 string',
    message: '5 string',
  },
  AptosSignMessage: { $: 454, ...path, payload: '2 AptosMessagePayload' },
  AptosSignSIWAMessage: { $: 455, ...path, siwa_payload: '2 string' },
  AptosMessageSignature: { $: 456, ...signatureWithAddress },

  AlgorandGetAddress: { $: 460, ...getAddress },
  AlgorandAddress: { $: 461, ...address },
  AlgorandSignTx: { $: 462, ...signTx },
  AlgorandSignedTx: { $: 463, ...signature },

  CosmosGetAddress: { $: 470, ...getAddress, hrp: '3 string' },
  CosmosAddress: { $: 471, ...address },
  CosmosSignTx: { $: 472, ...signTx },
  CosmosSignedTx: { $: 473, ...signature },

  RippleGetAddress: { $: 480, ...getAddress },
  RippleAddress: { $: 481, ...address },
  RipplePayment: { amount: '1 amount', destination: '2 string', destination_tag: '3 uint' },
  RippleSignTx: {
    $: 482,
    ...path,
    fee: '2 amount',
    flags: '3 uint',
    sequence: '4 uint',
    last_ledger_sequence: '5 uint',
    payment: '6 RipplePayment',
  },
  RippleSignedTx: { $: 483, ...signature, serialized_tx: '2 bytes' },

  SuiGetAddress: { $: 490, ...getAddress },
  SuiAddress: { $: 491, ...address },
  SuiSignTx: { $: 492, ...signTx, data_initial_chunk: '3 bytes', data_length: '4 uint' },
  SuiTxRequest: { $: 493, data_length: '1 uint' },
  SuiTxAck: { $: 494, data_chunk: '1 bytes' },
  SuiSignedTx: { $: 495, ...signatureWithKey },
  SuiSignMessage: { $: 496, ...signMessage },
  SuiMessageSignature: { $: 497, ...signatureWithAddress },
} as const satisfies MessageTable
