/*
 * Builds and describes payments in the chain's only coin. A single transfer becomes an encoded
 * transaction with its amount, fee and inputs fixed, the inputs coming from the outputs that
 * VaultNodeBase finds spendable. Later steps leave it alone: updating returns it unchanged, and
 * decoding reads it back for display. Amounts are counted as bigint units here but stored as text
 * in coins.
 */
import { KelvraLocalError } from '@shared/errors'
import { checkIsPaymentId } from '@shared/helpers/checkIsPaymentId'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { parseAmount } from '@shared/numbers/parseAmount'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { createKeyringMap } from '../base/keyrings/createKeyringMap'
import type { BuildDecodedTxParams, BuildEncodedTxParams, UpdateUnsignedTxParams } from '../base/types'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { KeyringHd } from './keyrings/KeyringHd'
import { chooseInputs, FEE } from './transactions/chooseInputs'
import { readEncodedTx } from './transactions/encodedTx'
import type { EncodedTxDnx } from './transactions/encodedTx'
import { VaultNodeBase } from './VaultNodeBase'

/** Works with Dynex. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap = createKeyringMap({ hd: KeyringHd, hw: KeyringHardware })

  override async buildEncodedTx({ transfersInfo = [] }: BuildEncodedTxParams): Promise<EncodedTxDnx> {
    const [transferInfo, ...others] = transfersInfo
    if (!transferInfo) throw new KelvraLocalError('transfersInfo is required')
    // The encoded form has room for one recipient, so further transfers are refused rather than
    // silently dropped.
    if (others.length > 0) throw new KelvraLocalError('Batch transfer is not supported')
    return this._buildEncodedTxFromTransfer({ transferInfo })
  }

  async _buildEncodedTxFromTransfer({
    transferInfo: { from, to, amount, paymentId, tokenInfo },
  }: {
    transferInfo: TransferInfo
  }): Promise<EncodedTxDnx> {
    if (!to) throw new KelvraLocalError('buildEncodedTx ERROR: transferInfo.to is missing')
    if (!tokenInfo) throw new KelvraLocalError('buildEncodedTx ERROR: transferInfo.tokenInfo is missing')
    // Without the right one, an exchange credits nobody.
    if (paymentId && !checkIsPaymentId(paymentId)) {
      throw new KelvraLocalError(appLocale.intl.formatMessage({ id: ETranslations.send_payment_id_invalid }))
    }
    const [unspentOutputs, { decimals, symbol }] = await Promise.all([
      this._collectUnspentOutputs(),
      this.getNetwork(),
    ])
    // The amount may come back smaller than asked. With 5,000,000 units in all, a wish for
    // 4,500,000 and the fee of 1,000,000, finalAmount is 4,000,000. That is why finalAmount is
    // written below and not the amount of the transfer.
    const { finalAmount, inputs } = chooseInputs({
      unspentOutputs,
      amount: parseAmount({ amount, decimals }),
      symbol,
    })
    // The device keyring parses these texts with the network's decimals again, so both sides have
    // to use the same ones.
    const toCoins = (units: bigint) => writeAmount({ units, decimals })
    return { from, to, amount: toCoins(finalAmount), paymentId, fee: toCoins(FEE), inputs }
  }

  /** Amount and fee stand since the outputs were chosen. */
  override async updateUnsignedTx({ unsignedTx }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    return unsignedTx
  }

  /** Nobody has to be told which outputs the account has. */
  override async buildEstimateFeeParams(): Promise<{ encodedTx?: undefined }> {
    return {}
  }

  override async buildDecodedTx({ unsignedTx }: BuildDecodedTxParams): Promise<DecodedTx> {
    // Throws unless the sender, recipient, amount and fee are texts and the inputs are a list, so
    // nothing of another shape gets described.
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const { from, to, amount, paymentId } = encodedTx
    const [account, { decimals }] = await Promise.all([this.getAccount(), this.getNetwork()])
    const units = parseAmount({ amount, decimals })
    // An empty from passes the check above; the account's own address then stands as the signer.
    return this.createDecodedTx({
      owner: account.address,
      signer: from || account.address,
      to,
      actions: [await this.buildCoinTransferAction({ from, to, units })],
      xpub: await this.getXpubFromAccount(account),
      encodedTx,
      extraInfo: { paymentId },
    })
  }
}
