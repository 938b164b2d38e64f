import { UnreadableAnswerError } from '@shared/errors'
import { readEncodedTx, writeEncodedTx } from '../transactions/encodedTx'
import type { TronEncodedTx } from '../transactions/encodedTx'
import type { TronContract } from './rawData'

/** Takes from the server only what it was asked to build: no other recipient or amount, and nothing besides. */
export function readBuiltTx({
  builtTx,
  contract,
  maxFeeLimit,
}: {
  builtTx: unknown
  contract: TronContract
  /** In sun. A contract call may cost as much as its limit, whatever was estimated. */
  maxFeeLimit: number
}): TronEncodedTx {
  const transaction = readEncodedTx(builtTx)
  const { raw_data } = transaction
  const { txID } = writeEncodedTx({ ...raw_data, data: undefined, contract: [contract] })
  if (txID !== transaction.txID)
    throw new UnreadableAnswerError('The server built another transaction than asked for')
  const feeLimit = raw_data.fee_limit ?? 0
  if (feeLimit < 0 || feeLimit > maxFeeLimit) {
    throw new UnreadableAnswerError(`The server built a transaction that may cost ${feeLimit} sun`)
  }
  return transaction
}
