import { calculateFeeForSend } from '@chains/display'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { KelvraInternalError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { AccountAddressDetail } from '@shared/types/accountAddressDetail'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { describeCoinTransfer } from '../base/actions/describeCoinTransfer'
import { listUsedNumbers } from '../base/payments/listUsedNumbers'
import type {
  AddressValidation,
  BuildAccountAddressDetailParams,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  UpdateUnsignedTxParams,
} from '../base/types'
import type { KeyringMap } from '../base/VaultBase'
import { readRecipient } from './addresses/readRecipient'
import { MAX_TAG } from './addresses/readTag'
import { readEncodedTx } from './core/encodedTx'
import type { XrpEncodedTx } from './core/encodedTx'
import { KeyringExternal } from './keyrings/KeyringExternal'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { KeyringHd } from './keyrings/KeyringHd'
import { KeyringImported } from './keyrings/KeyringImported'
import { KeyringWatching } from './keyrings/KeyringWatching'
import { buildPayment } from './transactions/buildPayment'
import { LIFETIME } from './transactions/LIFETIME'
import { VaultNodeBase } from './VaultNodeBase'

const problems = {
  address: ETranslations.send_address_invalid,
  network: ETranslations.send_address_other_network,
  tag: ETranslations.send_tag_invalid,
}

/** Works with the XRP Ledger. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap: KeyringMap = {
    hd: KeyringHd,
    qr: undefined,
    hw: KeyringHardware,
    imported: KeyringImported,
    watching: KeyringWatching,
    external: KeyringExternal,
  }

  /** Also with a tag. The forms are without: they name the account. */
  override async validateAddress(text: string): Promise<AddressValidation> {
    const recipient = readRecipient(text)
    if ('problem' in recipient) {
      const problem = appLocale.intl.formatMessage({ id: problems[recipient.problem] }, { max: MAX_TAG })
      return { isValid: false, normalizedAddress: '', displayAddress: '', problem }
    }
    const { address } = recipient
    return { isValid: true, normalizedAddress: address, displayAddress: address }
  }

  override async buildAccountAddressDetail({
    networkId,
    account: { address: accountAddress },
  }: BuildAccountAddressDetailParams): Promise<AccountAddressDetail> {
    const detail = await this.validateAddress(accountAddress)
    return {
      ...detail,
      networkId,
      address: detail.displayAddress,
      baseAddress: detail.normalizedAddress,
      allowEmptyAddress: false,
    }
  }

  override async buildEncodedTx({ transfersInfo = [] }: BuildEncodedTxParams): Promise<XrpEncodedTx> {
    const [transfer, ...others] = transfersInfo
    if (!transfer) throw new KelvraInternalError('transfersInfo is required')
    if (others.length > 0) throw new KelvraInternalError('Batch transfer is not supported')
    const [from, { decimals }] = await Promise.all([this.getAccountAddress(), this.getNetwork()])
    const payment = buildPayment({ transfer, from, decimals })
    const { ledgerIndex, ...fields } = await this.client.completePayment(payment)
    return { ...payment, ...fields, LastLedgerSequence: ledgerIndex + LIFETIME }
  }

  /** What is signed costs what was shown. */
  override async updateUnsignedTx({
    unsignedTx,
    feeInfo,
    nativeAmountInfo,
  }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    const { decimals } = await this.getNetwork()
    const toDrops = (amount: string) => parseAmount({ amount, decimals }).toString()
    const { maxSendAmount } = nativeAmountInfo ?? {}
    return Object.assign(unsignedTx, {
      encodedTx: {
        ...readEncodedTx(unsignedTx.encodedTx),
        ...(feeInfo && { Fee: toDrops(calculateFeeForSend({ feeInfo, nativeTokenPrice: 0 }).totalNative) }),
        ...(maxSendAmount && { Amount: toDrops(maxSendAmount) }),
      },
    })
  }

  /** The server may not have heard yet of the account's last payment, whose number it then tells once more. */
  override async renewUnsignedTx(unsignedTx: UnsignedTx): Promise<UnsignedTx> {
    const { networkId, backgroundApi, client } = this
    const { Sequence: _number, LastLedgerSequence: _end, ...payment } = readEncodedTx(unsignedTx.encodedTx)
    const { ledgerIndex, Sequence: told } = await client.completePayment(payment)
    const account = { networkId, accountAddress: payment.Account }
    const used = new Set(listUsedNumbers(await backgroundApi.simpleDb.localHistory.getAccount(account)))
    let Sequence = told
    while (used.has(Sequence)) Sequence += 1
    return {
      ...unsignedTx,
      encodedTx: { ...payment, Sequence, LastLedgerSequence: ledgerIndex + LIFETIME },
    }
  }

  override async buildDecodedTx({ unsignedTx }: BuildDecodedTxParams): Promise<DecodedTx> {
    const { accountId, networkId } = this
    const payment = readEncodedTx(unsignedTx.encodedTx)
    const { Account, Destination, DestinationTag: destinationTag } = payment
    return {
      txid: '',
      owner: Account,
      signer: Account,
      to: Destination,
      nonce: 0,
      actions: [await this.describeAction({ unsignedTx, payment })],
      status: EDecodedTxStatus.Pending,
      networkId,
      accountId,
      encodedTx: payment,
      extraInfo: destinationTag === undefined ? null : { destinationTag },
    }
  }

  private async describeAction({
    unsignedTx: { swapInfo },
    payment: { Account: from, Destination: to, Amount },
  }: {
    unsignedTx: UnsignedTx
    payment: XrpEncodedTx
  }): Promise<DecodedTxAction> {
    if (swapInfo) return this.buildInternalSwapAction({ swapInfo, swapToAddress: to })
    const { accountId, networkId, backgroundApi } = this
    const [network, token] = await Promise.all([
      this.getNetwork(),
      backgroundApi.serviceToken.getToken({ accountId, networkId, tokenIdOnNetwork: '' }),
    ])
    const transfer = describeCoinTransfer({ token, network, from, to, units: BigInt(Amount) })
    return this.buildTxTransferAssetAction({ from, to, transfers: [transfer] })
  }
}
