/*
 * Answers requests for addresses and payments on the XRP Ledger. A payment comes as separate
 * fields, not as bytes: the device puts the transaction together, asks about it, and returns it
 * encoded with its signature.
 */
import { writeAddress } from '@chains/xrp/addresses/writeAddress'
import { signPayment } from '@chains/xrp/core/signPayment'
import { readEncodedTx } from '@chains/xrp/transactions/encodedTx'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { DeviceHandlers } from '../firmware/DeviceSide'
import { createAddressHandler } from './createAddressHandler'
import { showCoins, showTransaction } from './showTransaction'

const { bytesToHex } = bytesHelpers
const title = 'XRP Ledger'
const curve = 'secp256k1'
/**
 * Amounts come in drops, a millionth of an XRP, so 1500000 is shown as 1.5.
 */
const coin = { symbol: 'XRP', decimals: 6 }

export const xrpHandlers: DeviceHandlers = {
  RippleGetAddress: createAddressHandler({
    type: 'RippleAddress',
    title,
    curve,
    writeAddress: (publicKey) => writeAddress(bytesToHex(publicKey)),
  }),
  RippleSignTx: async (fields, device) => {
    const { address_n, fee = '0', flags, sequence, last_ledger_sequence, payment = {} } = fields
    const { amount = '0', destination = '', destination_tag: tag } = payment
    const { privateKey, publicKey } = await device.getKey({ address_n, curve })
    // The sender is written from the device's own key, which is why the key is fetched first. The
    // type is fixed, so this handler signs nothing but payments.
    const transaction = readEncodedTx({
      TransactionType: 'Payment',
      Account: writeAddress(bytesToHex(publicKey)),
      Destination: destination,
      ...(tag !== undefined && { DestinationTag: tag }),
      Amount: amount,
      Fee: fee,
      Flags: flags,
      Sequence: sequence,
      LastLedgerSequence: last_ledger_sequence,
    })
    // The tag is compared with undefined because 0 is a valid tag: a plain truth check would drop
    // it.
    const rows = [
      { label: 'To', value: destination },
      ...(tag === undefined ? [] : [{ label: 'Tag', value: String(tag) }]),
      { label: 'Amount', value: showCoins(amount, coin) },
      { label: 'Fee', value: showCoins(fee, coin) },
    ]
    await device.confirm(showTransaction(title, rows))
    const { rawTx, signature } = signPayment(transaction, privateKey)
    return { type: 'RippleSignedTx', message: { serialized_tx: rawTx, signature } }
  },
}
