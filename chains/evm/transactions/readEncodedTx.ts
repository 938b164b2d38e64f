/*
 * Brings a transaction of unknown shape into the one form that the builders here work with, or
 * throws.
 */
import { KelvraInternalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import { lowerHexPrefix } from '../../base/contracts/lowerHexPrefix'
import { readQuantity } from '../../base/numbers/readQuantity'

/**
 * The nonce isn't among them, since it may be a number or text.
 */
const textFields = [
  'from',
  'to',
  'value',
  'data',
  'input',
  'gas',
  'gasLimit',
  'gasPrice',
  'maxFeePerGas',
  'maxPriorityFeePerGas',
] as const

type LooseEncodedTx = Omit<EvmEncodedTx, 'nonce'> & { nonce?: unknown; input?: string }

const isLooseEncodedTx = (tx: Record<string, unknown>): tx is LooseEncodedTx =>
  textFields.every((field) => tx[field] === undefined || typeof tx[field] === 'string')

/**
 * A transaction of this app or of a dapp, which may write its nonce as text, leave fields empty and call the data
 * `input`, as nodes do.
 */
export function readEncodedTx(encodedTx: unknown): EvmEncodedTx {
  const fields = isPlainObject(encodedTx) ? Object.entries(encodedTx) : []
  // Null fields are dropped, so that they count as absent below.
  const tx = Object.fromEntries(
    fields
      .filter(([, value]) => value != null)
      .map(([name, value]) => [name, typeof value === 'string' ? lowerHexPrefix(value) : value]),
  )
  // What isn't a plain object has no fields and ends here, as does an empty one.
  if (fields.length === 0 || !isLooseEncodedTx(tx)) throw new KelvraInternalError('Not an EVM transaction')
  const { nonce, input, ...rest } = tx
  const { data = input } = rest
  // Without `data`, `input` has already taken its place, so this throws only where both are given
  // and differ.
  if (input !== undefined && input !== data) {
    throw new KelvraInternalError('Not an EVM transaction: it has two different data')
  }
  // `input` is left out, and a nonce of '0x1f' becomes 31.
  return {
    ...rest,
    ...(data !== undefined && { data }),
    ...(nonce !== undefined && { nonce: Number(readQuantity({ name: 'nonce', value: nonce })) }),
  }
}
