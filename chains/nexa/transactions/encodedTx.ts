import { KelvraInternalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'

// A payment before it is signed. Amounts are in the smallest unit, as decimal texts.

export type NexaUtxo = {
  /** The coin's own id, which tells the transaction and the place in it. */
  txId: string
  outputIndex: number
  satoshis: string
  address: string
}

export type EncodedTxNexa = {
  inputs: NexaUtxo[]
  /** Change isn't among them: it is what they and the fee leave, and returns to the account. */
  outputs: { address: string; satoshis: string; outType: number }[]
  /** The fee. */
  gas: string
  /** In bytes, with its signatures. */
  estimateTxSize: number
  /** What amount and fee can be paid with, in coins. */
  spendable: string
  /** What the account has beyond that, in more coins than one payment takes. */
  tooMany: string
}

const isEncodedTx = (value: unknown): value is EncodedTxNexa =>
  isPlainObject(value) &&
  Array.isArray(value.inputs) &&
  Array.isArray(value.outputs) &&
  typeof value.gas === 'string' &&
  typeof value.estimateTxSize === 'number'

export function readEncodedTx(encodedTx: unknown): EncodedTxNexa {
  if (!isEncodedTx(encodedTx)) throw new KelvraInternalError('Not a Nexa transaction')
  return encodedTx
}
