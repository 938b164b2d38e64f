import type { EncodedTxAptos } from './encodedTx'
import {
  APTOS_NATIVE_TRANSFER_FUNC,
  APTOS_NATIVE_TRANSFER_FUNC_LEGACY,
  APTOS_TRANSFER_FUNC,
} from './functions'
import { readTransfer } from './readTransfer'

const coinTransfers = [APTOS_NATIVE_TRANSFER_FUNC, APTOS_TRANSFER_FUNC, APTOS_NATIVE_TRANSFER_FUNC_LEGACY]

/** Writes what the fee leaves of the coins into a transfer of them. Anything else stays. */
export function sendAll({ encodedTx, units }: { encodedTx: EncodedTxAptos; units: bigint }): EncodedTxAptos {
  const { payload } = encodedTx
  const transfer = payload && coinTransfers.includes(payload.function) && readTransfer(payload)
  if (!transfer || !transfer.isNative) return encodedTx
  return { ...encodedTx, payload: { ...payload, arguments: [transfer.to, units.toString()] } }
}
