import { InvalidTransferValue, KelvraLocalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'

/** As the network's own JSON has it. Amounts are whole numbers of the smallest unit. */
export type EncodedTxScdo = {
  Type: number
  From: string
  To: string
  Amount: number
  AccountNonce: number
  GasPrice: number
  GasLimit: number
  Timestamp: number
  /** What a contract is called with; empty when coins are paid. */
  Payload: string
}

const numbers = ['Type', 'Amount', 'AccountNonce', 'GasPrice', 'GasLimit', 'Timestamp']
const texts = ['From', 'To', 'Payload']

export function readEncodedTx(value: unknown): EncodedTxScdo {
  if (checkIsTx(value)) return value
  throw new KelvraLocalError('Not a transaction of SCDO')
}

const checkIsTx = (value: unknown): value is EncodedTxScdo =>
  isPlainObject(value) &&
  numbers.every((field) => Number.isSafeInteger(value[field]) && Number(value[field]) >= 0) &&
  texts.every((field) => typeof value[field] === 'string')

/** Beyond this, a number in JSON would be another amount. */
export function toJsonNumber(units: bigint): number {
  if (units <= BigInt(Number.MAX_SAFE_INTEGER)) return Number(units)
  throw new InvalidTransferValue()
}
