/*
 * Decodes the raw data of a Tron transaction and puts its contracts, memo and fee limit into rows.
 * Calls of smart contracts go through the reader for EVM calls, with accounts written in Tron's
 * form. The warning appears if a call isn't understood, or if the decoded data doesn't encode to
 * the same bytes again.
 */
import { toBase58Address } from '@chains/tron/addresses/tronAddress'
import { rawData, type TronContract } from '@chains/tron/core/rawData'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { Question } from '../../firmware/DeviceSide'
import { describeCall } from '../evm/describeTransaction'
import { showMessage } from '../showMessage'
import { showCoins, showTransaction } from '../showTransaction'

const { bytesToHex } = bytesHelpers
const { addHexPrefix, stripHexPrefix } = hexHelpers

/**
 * What one contract adds to the question, and whether its rows say what it does.
 */
type Part = { rows: Question['rows']; isReadable: boolean }

/**
 * Units are millionths: 1500000 is 1.5 TRX. A missing amount counts as 0.
 */
const showTrx = (units = 0) => showCoins(BigInt(units), { symbol: 'TRX', decimals: 6 })
/** Contracts know accounts without the version byte. */
const showAccount = (hex: string) => toBase58Address(`41${stripHexPrefix(hex)}`)

/** Values are shown as the contract has them: what this device doesn't put into words is still there to be compared. */
function describe(contract: TronContract): Part {
  if (contract.type === 'TransferContract') {
    const { to_address: to = '', amount } = contract.parameter.value
    const rows = [
      { label: 'To', value: toBase58Address(to) },
      { label: 'Amount', value: showTrx(amount) },
    ]
    return { rows, isReadable: true }
  }
  if (contract.type !== 'TriggerSmartContract') {
    const value = JSON.stringify(contract.parameter.value, null, 1)
    return { rows: [{ label: contract.type, value }], isReadable: true }
  }
  const {
    contract_address = '',
    data = '',
    call_value,
    call_token_value,
    token_id,
  } = contract.parameter.value
  // The reader gets the prefix it knows from EVM and a writer for Tron's addresses. Undefined
  // means that it doesn't know the call: the raw data is then shown in its place, and the part
  // isn't readable.
  const call = describeCall(addHexPrefix(data), showAccount)
  const rows = [
    { label: 'Contract', value: toBase58Address(contract_address) },
    ...(call_value ? [{ label: 'Amount', value: showTrx(call_value) }] : []),
    ...(call_token_value
      ? [{ label: `Units of the token ${token_id}`, value: String(call_token_value) }]
      : []),
    ...(call ?? [{ label: 'Data', value: data }]),
  ]
  return { rows, isReadable: call !== undefined }
}

export function describeTransaction(bytes: Uint8Array): Question {
  const data = rawData.decode(bytes)
  const { contract = [], data: memo, fee_limit: feeLimit } = data
  const parts = contract.map(describe)
  // The memo is signed along with the contracts, so it is shown whenever there is one, as hex if
  // it isn't text.
  const rows = [
    ...parts.flatMap((part) => part.rows),
    ...(memo ? showMessage('Tron', memo).rows : []),
    // Only calls have one. What others burn for bandwidth isn’t in what is signed.
    ...(feeLimit ? [{ label: 'Highest fee', value: showTrx(feeLimit) }] : []),
  ]
  // What this device passes over is signed, too.
  const isWhole = bytesToHex(rawData.encode(data)) === bytesToHex(bytes)
  // Both conditions are needed. If decoding drops a field, each contract may still be readable,
  // but the new encoding lacks that field and differs from the bytes, so the warning appears.
  return showTransaction('Tron', rows, {
    isReadable: isWhole && parts.every(({ isReadable }) => isReadable),
  })
}
