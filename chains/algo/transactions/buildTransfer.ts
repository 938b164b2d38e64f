/*
 * Turns a transfer as the user typed it into an unsigned Algorand transaction: a payment for the
 * coin itself, an asset transfer for a token. Receiver, token and note are checked on the way, and
 * a bad one throws.
 */
import {
  isValidAddress,
  makeAssetTransferTxnWithSuggestedParamsFromObject,
  makePaymentTxnWithSuggestedParamsFromObject,
} from 'algosdk'
import type { SuggestedParams, Transaction } from 'algosdk'
import { InvalidAddress, InvalidTokenAddress, KelvraError, KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { countFitting } from '@shared/helpers/countFitting'
import { ETranslations } from '@shared/locale/ETranslations'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { TransferInfo } from '@shared/types/transferInfo'
import { settings } from '../settings'
import { checkIsAssetId } from './checkIsAssetId'

export function buildTransfer({
  transfer: { from: sender, to: receiver, amount: typed, tokenInfo, note },
  suggestedParams,
}: {
  transfer: TransferInfo
  suggestedParams: SuggestedParams
}): Transaction {
  if (!receiver) throw new KelvraLocalError('Invalid transferInfo.to params')
  if (!tokenInfo) throw new KelvraLocalError('buildEncodedTx ERROR: transferInfo.tokenInfo is missing')
  if (!isValidAddress(receiver)) throw new InvalidAddress()
  const { isNative, address, decimals } = tokenInfo
  const payment = {
    sender,
    receiver,
    amount: parseAmount({ amount: typed, decimals }),
    suggestedParams,
    note: note ? writeNote(note) : undefined,
  }
  if (isNative) return makePaymentTxnWithSuggestedParamsFromObject(payment)
  // Has to come before BigInt, which throws a bare SyntaxError on other text and reads '' as 0.
  // '123' passes, '0' and '012' don't.
  if (!checkIsAssetId(address)) throw new InvalidTokenAddress()
  return makeAssetTransferTxnWithSuggestedParamsFromObject({ ...payment, assetIndex: BigInt(address) })
}

function writeNote(note: string): Uint8Array {
  // The limit is in bytes, but the user is told a number of letters: of 400 "€", which take 1200
  // bytes, 341 fit, and the error names 341.
  const max = countFitting({ text: note, maxBytes: settings.noteMaxBytes })
  if (max === note.length) return bytesHelpers.utf8ToBytes(note)
  throw new KelvraError({ key: ETranslations.send_too_long, info: { max } })
}
