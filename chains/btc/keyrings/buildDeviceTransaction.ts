/*
 * Turns an encoded payment into the request that a hardware device signs from: the coins with the
 * paths of their keys, the outputs, and the earlier transactions the coins come from. Paths go
 * through describeDevicePath, which throws on a malformed one, so no request is built around it.
 */
import type { BtcTransaction } from '@hardware-sdk/core/methods/btc/BtcSignTransaction'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { BtcEncodedTx, BtcTxInput, BtcTxOutput } from '@shared/types/btcEncodedTx'
import { readPreviousTx } from '../core/readPreviousTx'
import { describeDevicePath } from './describeDevicePath'

const { bytesToHex, hexToBytes, utf8ToBytes } = bytesHelpers

export function buildHardwareInput({
  txid,
  vout,
  value,
  path,
}: BtcTxInput): BtcTransaction['inputs'][number] {
  const { address_n, inputType } = describeDevicePath(path)
  return { prev_index: vout, prev_hash: txid, amount: value, address_n, script_type: inputType }
}

export function buildHardwareOutput({
  address,
  value: amount,
  payload: { opReturn, isChange, bip44Path } = {},
}: BtcTxOutput): BtcTransaction['outputs'][number] {
  // A text goes before everything else: address and path are ignored, and the amount is 0 whatever
  // the value says. It's read as UTF-8 first, so "Für" becomes 46c3bc72.
  if (opReturn) {
    const op_return_data = bytesToHex(utf8ToBytes(opReturn))
    return { script_type: 'PAYTOOPRETURN', amount: '0', op_return_data }
  }
  // Only change with a known path is given by its path; change without one goes out as a plain
  // address, like any payment.
  if (!isChange || !bip44Path) return { script_type: 'PAYTOADDRESS', address, amount }
  const { address_n, changeType } = describeDevicePath(bip44Path)
  return { script_type: changeType, address_n, amount }
}

export function buildPrevTx({
  txid,
  rawTx,
}: {
  txid: string
  rawTx: string
}): BtcTransaction['refTxs'][number] {
  const { version, inputs, outputs, lockTime } = readPreviousTx(hexToBytes(rawTx))
  // The id is a hash over these fields, so none may be dropped or altered. Witnesses aren't part
  // of it and aren't passed on.
  return {
    hash: txid,
    version,
    inputs: inputs.map((input) => ({
      prev_hash: bytesToHex(input.txid),
      prev_index: input.index,
      script_sig: bytesToHex(input.finalScriptSig),
      sequence: input.sequence,
    })),
    bin_outputs: outputs.map(({ amount, script }) => ({
      amount: amount.toString(),
      script_pubkey: bytesToHex(script),
    })),
    lock_time: lockTime,
  }
}

/** A device computes the ids of earlier transactions itself: a wrong one is refused there. */
export const buildDeviceTransaction = ({
  coin,
  encodedTx: { inputs, outputs },
  previousTxs,
}: {
  coin: string
  encodedTx: BtcEncodedTx
  /** Raw, by id. */
  previousTxs: Record<string, string>
}): BtcTransaction => ({
  coin: coin.toLowerCase(),
  inputs: inputs.map(buildHardwareInput),
  outputs: outputs.map(buildHardwareOutput),
  refTxs: Object.entries(previousTxs).map(([txid, rawTx]) => buildPrevTx({ txid, rawTx })),
})
