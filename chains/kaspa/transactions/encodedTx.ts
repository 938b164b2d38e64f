import { KelvraInternalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'

// A payment before it is signed. Amounts are in sompi, as decimal texts.

export type KaspaUtxo = {
  txid: string
  vout: number
  address: string
  /** Hex. */
  scriptPubKey: string
  satoshis: string
  /** The network's count of blocks when this one came. */
  blockDaaScore: number
}

export type EncodedTxKaspa = {
  utxoIds: string[]
  inputs: KaspaUtxo[]
  /** Change isn't among them: it is what they and the fee leave. */
  outputs: { address: string; value: string }[]
  /** The fee is the price of a unit of mass times the limit. */
  feeInfo: { price: string; limit: string }
  /** The whole balance goes, and nothing is left for change. */
  hasMaxSend: boolean
  mass: number
  changeAddress: string
  /** Of a token's payment: its first half pays to the hash of this script, and the second shows it to get that back. */
  commitScriptHex?: string
}

const isEncodedTx = (value: unknown): value is EncodedTxKaspa =>
  isPlainObject(value) &&
  Array.isArray(value.inputs) &&
  Array.isArray(value.outputs) &&
  isPlainObject(value.feeInfo) &&
  typeof value.changeAddress === 'string'

export function readEncodedTx(encodedTx: unknown): EncodedTxKaspa {
  if (!isEncodedTx(encodedTx)) throw new KelvraInternalError('Not a Kaspa transaction')
  return encodedTx
}
