/*
 * Gets addresses from a device and has it sign the payments that the vault has built. The encoded
 * transaction already holds the chosen inputs, the amount and the fee; signing only turns the coin
 * texts back into units and passes them on.
 */
import { KelvraLocalError } from '@shared/errors'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { SignedTx } from '@shared/types/signedTx'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type { PreparedAccount, PrepareHardwareAccountsParams, SignTransactionParams } from '../../base/types'
import { readEncodedTx } from '../transactions/encodedTx'

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'dynex'

  override prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsByAddress({ params, getAddresses: (sdk) => sdk.dnxGetAddress })
  }

  override async signTransaction({
    unsignedTx: { encodedTx },
    deviceParams,
  }: SignTransactionParams): Promise<SignedTx> {
    const { from, to: toAddress, amount, fee, paymentId, inputs } = readEncodedTx(encodedTx)
    const [{ ask, account }, { decimals }] = await Promise.all([
      this.getDeviceSigner(deviceParams),
      this.getNetwork(),
    ])
    // Compared before the device is asked, so nobody has to confirm a payment that belongs to
    // another account.
    if (from !== account.address) {
      throw new KelvraLocalError(`The transaction is from ${from}, not from ${account.address}`)
    }
    // The device gets whole units as text: with 9 decimals, '1.5' would become '1500000000'.
    const toUnits = (coins: string) => parseAmount({ amount: coins, decimals }).toString()
    const { txid, rawTx } = await ask((sdk) => sdk.dnxSignTransaction, {
      toAddress,
      amount: toUnits(amount),
      fee: toUnits(fee),
      paymentIdHex: paymentId,
      inputs,
    })
    return { txid, rawTx, encodedTx }
  }
}
