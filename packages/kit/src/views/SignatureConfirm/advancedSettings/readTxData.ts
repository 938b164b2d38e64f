import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { writeIndented } from '../writeIndented'

/** The data that a transaction carries for contracts, on chains that have such. */
export function readTxData({ encodedTx }: UnsignedTx): string {
  const data = isPlainObject(encodedTx) ? encodedTx.data : undefined
  return typeof data === 'string' && data !== '0x' ? data : ''
}

/** The call as the server reads it. */
export const readCall = (decodedTx: DecodedTx | undefined): string =>
  decodedTx?.txABI === undefined ? '' : writeIndented(decodedTx.txABI)
