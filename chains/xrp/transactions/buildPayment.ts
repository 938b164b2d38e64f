/*
 * Turns a transfer into the part of an XRP payment that the user decides. The recipient is read
 * first, since it may carry a tag of its own; the memo is read as a tag only where it doesn't. Bad
 * addresses and unreadable tags throw before anything is built.
 */
import { InvalidAddress, InvalidTransferValue } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { TransferInfo } from '@shared/types/transferInfo'
import { readRecipient } from '../addresses/readRecipient'
import { MAX_TAG, readTag } from '../addresses/readTag'
import type { XrpEncodedTx } from './encodedTx'

/**
 * The three fields left out have to be added before readEncodedTx accepts the payment.
 */
type Payment = Omit<XrpEncodedTx, 'Sequence' | 'Fee' | 'LastLedgerSequence'>

/** What the user asks for. A tag that belongs to the address goes before the one in the memo field. */
export function buildPayment({
  transfer: { to, amount, memo, xrpMemoFields },
  from,
  decimals,
}: {
  transfer: TransferInfo
  from: string
  decimals: number
}): Payment {
  const recipient = readRecipient(to)
  if ('problem' in recipient) throw new InvalidAddress()
  // The default applies only if the recipient's tag is undefined, so a memo beside a tagged
  // address isn't even checked.
  const { address, tag = memo ? readMemoTag(memo) : null } = recipient
  // Only null leaves DestinationTag out, so tag 0 is kept. The amount becomes whole units as text.
  return {
    TransactionType: 'Payment',
    Account: from,
    Destination: address,
    ...(tag !== null && { DestinationTag: tag }),
    Amount: parseAmount({ amount, decimals }).toString(),
    ...(xrpMemoFields && { Memos: xrpMemoFields.map(writeMemo) }),
  }
}

function readMemoTag(memo: string): number {
  const tag = readTag(memo)
  // Compared with undefined, because 0 is a tag like others and must not be refused.
  if (tag !== undefined) return tag
  throw new InvalidTransferValue({ key: ETranslations.send_tag_invalid, info: { max: MAX_TAG } })
}

/**
 * Parts that are missing or empty get no key at all.
 */
const writeMemo = ({ type, format, data }: { type?: string; format?: string; data?: string }) => ({
  Memo: {
    ...(type && { MemoType: toHex(type) }),
    ...(format && { MemoFormat: toHex(format) }),
    ...(data && { MemoData: toHex(data) }),
  },
})

const toHex = (text: string): string => bytesHelpers.textToHex(text).toUpperCase()
