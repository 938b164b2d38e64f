import { EReplaceTxType } from '@shared/enums/decodedTx'
import { KelvraError } from '@shared/errors'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import { readEncodedTx } from './readEncodedTx'

const comparedFields = ['from', 'to', 'value', 'data'] as const

/**
 * The transaction that takes a pending one's place: the same once more, or one that does nothing. Its fee is still the
 * old one.
 */
export async function buildReplacementTx({
  decodedTx: { encodedTx, encodedTxEncrypted, nonce },
  replaceType,
  accountAddress,
  decrypt,
}: {
  decodedTx: DecodedTx
  replaceType: EReplaceTxType
  accountAddress: string
  decrypt: (text: string) => Promise<string>
}): Promise<EvmEncodedTx> {
  if (!Number.isInteger(nonce) || nonce < 0) {
    throw new KelvraError('speedUpOrCancelTx ERROR: nonce is missing!')
  }
  const pending = readEncodedTx(encodedTx)
  const { from = accountAddress, to, value, data } = pending
  const { gas, gasLimit, gasPrice, maxFeePerGas, maxPriorityFeePerGas } = pending
  const fee = { gas, gasLimit, gasPrice, maxFeePerGas, maxPriorityFeePerGas }
  if (replaceType === EReplaceTxType.Cancel) {
    return { from, to: from, value: '0x0', data: '0x', nonce, ...fee }
  }
  const replacement = { from, to, value, data, nonce, ...fee }
  if (encodedTxEncrypted) {
    const signed = await decrypt(encodedTxEncrypted)
      .then((text): EvmEncodedTx => readEncodedTx(JSON.parse(text)))
      .catch(() => undefined)
    const isSame =
      signed &&
      comparedFields.every((field) => signed[field] === pending[field]) &&
      (signed.nonce ?? 0) === nonce
    // Somebody changed the record, to be paid by whoever presses "speed up".
    if (!isSame) throw new KelvraError('Speedup failed. History transaction data not matched')
  }
  return replacement
}
