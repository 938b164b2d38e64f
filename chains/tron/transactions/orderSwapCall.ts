import { AbiCoder, FunctionFragment, id } from 'ethers'
import { KelvraLocalError } from '@shared/errors'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { SwapCallParams } from '../../base/types'
import { toHexAddress } from '../addresses/tronAddress'
import { buildContract } from '../core/rawData'
import type { TronOrder } from './TronOrder'

/** In sun. */
const FEE_LIMIT = 300_000_000

/** The call that a swap's quote brought along. The builder takes it by its arguments, not by its bytes. */
export function orderSwapCall({
  okxTx: { from, to, value, data, signatureData },
  isBridge,
}: Pick<SwapCallParams, 'okxTx'> & { isBridge: boolean }): TronOrder {
  const signature = readFunctionSelector(signatureData?.[0])
  const selector = id(signature).slice(0, 10)
  // For a bridge, the builder's own bytes are signed: without the right name they would call something else.
  if (isBridge && !data.toLowerCase().startsWith(selector)) {
    throw new KelvraLocalError('The bridge named another function than it calls')
  }
  const types = signature
    ? FunctionFragment.from(`function ${signature}`).inputs.map((input) => input.format())
    : []
  const coder = AbiCoder.defaultAbiCoder()
  const values = types.length > 0 ? coder.decode(types, `0x${hexHelpers.stripHexPrefix(data).slice(8)}`) : []
  const args = types.map((type, index) => ({ type, value: toPlainValue(values[index]) }))
  const callValue = Number(value)
  return {
    method: 'transactionBuilder.triggerSmartContract',
    params: [to, signature, { feeLimit: FEE_LIMIT, callValue }, args, from],
    contract: buildContract('TriggerSmartContract', {
      owner_address: toHexAddress(from),
      contract_address: toHexAddress(to),
      call_value: callValue,
      data: signature && selector.slice(2) + coder.encode(types, [...values]).slice(2),
    }),
    maxFeeLimit: FEE_LIMIT,
  }
}

function readFunctionSelector(text = '{}'): string {
  const record: unknown = JSON.parse(text)
  const selector = isPlainObject(record) ? record.functionSelector : undefined
  return typeof selector === 'string' ? selector.replace(/\s/g, '') : ''
}

/** JSON has no big numbers. */
function toPlainValue(value: unknown): unknown {
  if (Array.isArray(value)) return [...value].map(toPlainValue)
  return typeof value === 'bigint' ? value.toString() : value
}
