import { KelvraLocalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'

/** An output of the account, as its device recognises it. The amount is a whole number of the smallest unit. */
export type DnxInput = {
  globalIndex: number
  prevIndex: number
  prevOutPubkey: string
  txPubkey: string
  amount: string
}

/** What a device makes a transaction of. Amount and fee are in coins. */
export type EncodedTxDnx = {
  from: string
  to: string
  amount: string
  paymentId?: string
  fee: string
  inputs: DnxInput[]
}

export function readEncodedTx(value: unknown): EncodedTxDnx {
  if (checkIsTx(value)) return value
  throw new KelvraLocalError('Not a transaction of Dynex')
}

const checkIsTx = (value: unknown): value is EncodedTxDnx =>
  isPlainObject(value) &&
  [value.from, value.to, value.amount, value.fee].every((field) => typeof field === 'string') &&
  Array.isArray(value.inputs)
