/*
 * Has a hardware device sign XRP payments and derive the addresses of accounts. The payment is
 * translated into the device's own field names, and what comes back is read against the payment
 * that was asked for, so a signed transaction is not passed on unseen.
 */
import { NotImplemented } from '@shared/errors'
import type { SignedTx } from '@shared/types/signedTx'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type { PreparedAccount, PrepareHardwareAccountsParams, SignTransactionParams } from '../../base/types'
import { FULLY_CANONICAL, readEncodedTx } from '../transactions/encodedTx'
import { readDeviceTx } from './readDeviceTx'

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'xrp'

  override prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsByAddress({ params, getAddresses: (sdk) => sdk.xrpGetAddress })
  }

  override async signTransaction({
    unsignedTx: { encodedTx },
    deviceParams,
  }: SignTransactionParams): Promise<SignedTx> {
    const payment = readEncodedTx(encodedTx)
    // Devices can't sign them, and a payment without may be lost.
    if (payment.Memos) throw new NotImplemented()
    const { ask } = await this.getDeviceSigner(deviceParams)
    // Amount is text in the payment but a number for the device: "5" goes out as 5.
    // LastLedgerSequence travels as maxLedgerVersion.
    const { serializedTx } = await ask((sdk) => sdk.xrpSignTransaction, {
      transaction: {
        fee: payment.Fee,
        flags: FULLY_CANONICAL,
        sequence: payment.Sequence,
        maxLedgerVersion: payment.LastLedgerSequence,
        payment: {
          amount: Number(payment.Amount),
          destination: payment.Destination,
          destinationTag: payment.DestinationTag,
        },
      },
    })
    // The payment goes along because the keyring tests expect an error when the device signed a
    // different one.
    return readDeviceTx({ serializedTx, payment })
  }
}
