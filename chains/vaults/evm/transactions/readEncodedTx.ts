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

const isLooseEncodedTx = (tx: unknown): tx is LooseEncodedTx =>
  isPlainObject(tx) && textFields.every((field) => tx[field] == null || typeof tx[field] === 'string')

/** A transaction of this app or of a dapp, which may write its nonce as text. */
export function readEncodedTx(encodedTx: unknown): EvmEncodedTx {
  if (!isLooseEncodedTx(encodedTx)) throw new KelvraInternalError('Not an EVM transaction')
  const { nonce, ...rest } = encodedTx
  return nonce == null ? rest : { ...rest, nonce: Number(readQuantity({ name: 'nonce', value: nonce })) }
}
