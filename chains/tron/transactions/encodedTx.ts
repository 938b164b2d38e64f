import { sha256 } from '@noble/hashes/sha2.js'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { rawData } from '../core/rawData'
import type { TronRawData } from '../core/rawData'

const { bytesToHex } = bytesHelpers

/** A transaction as the nodes' JSON has it, with addresses in hex. */
export type TronEncodedTx = {
  visible: false
  txID: string
  raw_data: TronRawData
  raw_data_hex: string
  signature?: string[]
}

/** Of `raw_data` that was put together or changed here. */
export function writeEncodedTx(data: unknown): TronEncodedTx {
  const bytes = rawData.write(data)
  const id = bytesToHex(sha256(bytes))
  return { visible: false, txID: id, raw_data: rawData.decode(bytes), raw_data_hex: bytesToHex(bytes) }
}

/**
 * People are shown `raw_data`, and the id is what gets signed. Whoever built the transaction could name the id of
 * another one, so it is counted anew.
 */
export function readEncodedTx(encodedTx: unknown): TronEncodedTx {
  if (!isPlainObject(encodedTx)) throw new KelvraLocalError('Not a Tron transaction')
  const { txID, raw_data_hex: hex, signature } = encodedTx
  const transaction = readRawData(encodedTx.raw_data)
  const isOther = (given: unknown, own: string) => given !== undefined && String(given).toLowerCase() !== own
  if (isOther(txID, transaction.txID) || isOther(hex, transaction.raw_data_hex)) {
    throw new KelvraLocalError('The Tron transaction has the id of another one')
  }
  // Only the first is shown.
  if (transaction.raw_data.contract?.length !== 1) {
    throw new KelvraLocalError('A Tron transaction must have one contract')
  }
  return Array.isArray(signature) ? { ...transaction, signature: signature.map(String) } : transaction
}

function readRawData(data: unknown): TronEncodedTx {
  try {
    return writeEncodedTx(data)
  } catch (error) {
    const reason = error instanceof Error ? error.message : ''
    throw new KelvraLocalError(`This Tron transaction can't be signed: ${reason}`)
  }
}
