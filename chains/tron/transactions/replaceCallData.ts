import { KelvraLocalError } from '@shared/errors'
import { writeEncodedTx } from './encodedTx'
import type { TronEncodedTx } from './encodedTx'

/** The bytes that a swap came with may have more behind the arguments than the builder knows of. */
export function replaceCallData({
  encodedTx: { raw_data },
  data,
}: {
  encodedTx: TronEncodedTx
  /** Hex without "0x". */
  data: string
}): TronEncodedTx {
  const [contract] = raw_data.contract ?? []
  if (contract?.type !== 'TriggerSmartContract') throw new KelvraLocalError('Not a contract call')
  const { parameter } = contract
  const call = { ...contract, parameter: { ...parameter, value: { ...parameter.value, data } } }
  return writeEncodedTx({ ...raw_data, contract: [call] })
}
