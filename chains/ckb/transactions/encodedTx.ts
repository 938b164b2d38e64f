import { KelvraInternalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { CkbCell, CkbTx } from './ckbTx'

/** A payment before it is signed. */
export type EncodedTxCkb = {
  tx: CkbTx
  /** In bytes, with its signature. */
  txSize: number
  /** What the inputs spend, in their order. */
  cells: CkbCell[]
  /** What amount and fee can be paid with, in coins: cells that hold something else can't. */
  spendable: string
}

const isEncodedTx = (value: unknown): value is EncodedTxCkb =>
  isPlainObject(value) &&
  isPlainObject(value.tx) &&
  Array.isArray(value.tx.inputs) &&
  Array.isArray(value.tx.outputs) &&
  Array.isArray(value.cells) &&
  value.cells.length === value.tx.inputs.length &&
  typeof value.txSize === 'number'

export function readEncodedTx(encodedTx: unknown): EncodedTxCkb {
  if (!isEncodedTx(encodedTx)) throw new KelvraInternalError('Not a transaction of Nervos CKB')
  return encodedTx
}
