/*
 * Turns an unknown value into a typed EVM transaction or throws. Empty fields are dropped first,
 * then the remaining text fields are checked, and last the nonce, as text or number, becomes a
 * number.
 */
import { readQuantity } from '@chains/core/evm/readQuantity'
import { KelvraInternalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'

const textFields = [
  'from',
  'to',
  'value',
  'data',
  'gas',
  'gasLimit',
  'gasPrice',
  'maxFeePerGas',
  'maxPriorityFeePerGas',
] as const

type LooseEncodedTx = Omit<EvmEncodedTx, 'nonce'> & { nonce?: unknown }

const isLooseEncodedTx = (tx: Record<string, unknown>): tx is LooseEncodedTx =>
  textFields.every((field) => tx[field] === undefined || typeof tx[field] === 'string')

/** A transaction of this app or of a dapp, which may write its nonce as text and leave fields empty. */
export function readEncodedTx(encodedTx: unknown): EvmEncodedTx {
  const fields = isPlainObject(encodedTx) ? Object.entries(encodedTx) : []
  // Null counts as absent, so { to: null, nonce: "5" } passes the check as { nonce: "5" }. An
  // object without entries is refused on the next line.
  const tx = Object.fromEntries(fields.filter(([, value]) => value != null))
  if (fields.length === 0 || !isLooseEncodedTx(tx)) throw new KelvraInternalError('Not an EVM transaction')
  const { nonce, ...rest } = tx
  return nonce === undefined
    ? rest
    : { ...rest, nonce: Number(readQuantity({ name: 'nonce', value: nonce })) }
}
