import { KelvraLocalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readTag } from '../addresses/readTag'

type XrpMemo = { Memo: { MemoType?: string; MemoFormat?: string; MemoData?: string } }

/** A payment as the ledger's own JSON has it. Amounts are whole drops, as text. */
export type XrpEncodedTx = {
  TransactionType: 'Payment'
  Account: string
  Destination: string
  DestinationTag?: number
  Amount: string
  Fee: string
  /** The ledger takes each of an account's numbers once. */
  Sequence: number
  /** Later ones don't take the payment any more. */
  LastLedgerSequence: number
  /** Their texts are hex. */
  Memos?: XrpMemo[]
  Flags?: number
}

/** Signatures that can't be altered on the way. All of ours are so, and devices say it, too. */
export const FULLY_CANONICAL = 0x80_00_00_00

const readers: { [Field in keyof Required<XrpEncodedTx>]: (value: unknown) => boolean } = {
  TransactionType: (value) => value === 'Payment',
  Account: (value) => typeof value === 'string',
  Destination: (value) => typeof value === 'string',
  DestinationTag: (value) => value === undefined || readTag(String(value)) === value,
  Amount: (value) => isDrops(value),
  Fee: (value) => isDrops(value),
  Sequence: Number.isSafeInteger,
  LastLedgerSequence: Number.isSafeInteger,
  Memos: (value) => value === undefined || Array.isArray(value),
  Flags: (value) => value === undefined || value === 0 || value === FULLY_CANONICAL,
}

const isDrops = (value: unknown): boolean => typeof value === 'string' && /^\d+$/.test(value)

/** Refuses whatever else a payment could do: it would be signed and not be shown. */
export function readEncodedTx(encodedTx: unknown): XrpEncodedTx {
  if (!checkIsPayment(encodedTx)) throw new KelvraLocalError('Not a plain payment of XRP')
  return encodedTx
}

const checkIsPayment = (value: unknown): value is XrpEncodedTx =>
  isPlainObject(value) &&
  Object.entries(readers).every(([field, isReadable]) => isReadable(value[field])) &&
  Object.keys(value).every((field) => field in readers)
