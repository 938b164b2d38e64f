/*
 * Takes an XRP payment through its stages: a transfer is built and completed with the ledger's
 * number, fee and time limit, may get the fee and amount the user chose, can be renewed before
 * signing, and is decoded for display. Between the stages the payment travels as encodedTx, which
 * is read anew by readEncodedTx each time. Amounts and fees in it are whole drops written as text,
 * while the amounts that come from the wallet are in coins.
 */
import { calculateFeeForSend } from '@chains/display'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { acceptAddress } from '../base/addresses/acceptAddress'
import { refuseAddress } from '../base/addresses/refuseAddress'
import { listUsedNumbers } from '../base/payments/listUsedNumbers'
import { createKeyringMap } from '../base/keyrings/createKeyringMap'
import { readOnlyTransfer } from '../base/payments/readOnlyTransfer'
import type {
  AddressValidation,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  UpdateUnsignedTxParams,
} from '../base/types'
import { readRecipient } from './addresses/readRecipient'
import { MAX_TAG } from './addresses/readTag'
import { readEncodedTx } from './transactions/encodedTx'
import type { XrpEncodedTx } from './transactions/encodedTx'
import { scope } from './core/scope'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { buildPayment } from './transactions/buildPayment'
import { LIFETIME } from './transactions/LIFETIME'
import { VaultNodeBase } from './VaultNodeBase'

/** Works with the XRP Ledger. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap = createKeyringMap({ scope, hw: KeyringHardware })

  /** Also with a tag. The forms are without: they name the account. */
  override async validateAddress(text: string): Promise<AddressValidation> {
    const recipient = readRecipient(text)
    // Only the bare address is accepted back; a tag in the text is checked here and then left out
    // of the result.
    if (!('problem' in recipient)) return acceptAddress(recipient.address)
    if (recipient.problem !== 'tag') return refuseAddress(recipient.problem)
    const id = ETranslations.send_tag_invalid
    // The message names the highest tag, 4294967295, so the user sees the limit that was exceeded.
    return { ...refuseAddress(), problem: appLocale.intl.formatMessage({ id }, { max: MAX_TAG }) }
  }

  override async buildEncodedTx({ transfersInfo = [] }: BuildEncodedTxParams): Promise<XrpEncodedTx> {
    const transfer = readOnlyTransfer(transfersInfo)
    const [from, { decimals }] = await Promise.all([this.getAccountAddress(), this.getNetwork()])
    const payment = buildPayment({ transfer, from, decimals })
    // The ledger index is no field of a payment, so it is split off and used only to work out the
    // last ledger below.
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
    // With 6 decimals, "0.000012" coins become "12" drops.
    const toDrops = (amount: string) => parseAmount({ amount, decimals }).toString()
    const { maxSendAmount } = nativeAmountInfo ?? {}
    // Changes the object it was given, unlike renewUnsignedTx, which returns a copy. The later
    // spreads win, so a missing fee or maximum leaves the earlier Fee or Amount as it was.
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
    // The old number and time limit are taken out before the server is asked, so that both are set
    // anew. The fee stays in the payment, and the one in the answer is ignored, so renewing
    // doesn't change the cost.
    const { Sequence: _number, LastLedgerSequence: _end, ...payment } = readEncodedTx(unsignedTx.encodedTx)
    const { ledgerIndex, Sequence: told } = await client.completePayment(payment)
    const account = { networkId, accountAddress: payment.Account }
    const used = new Set(listUsedNumbers(await backgroundApi.simpleDb.localHistory.getAccount(account)))
    let Sequence = told
    // Steps over the numbers this account has used by local history: told 7 with 7 and 8 used, it
    // ends at 9.
    while (used.has(Sequence)) Sequence += 1
    return {
      ...unsignedTx,
      encodedTx: { ...payment, Sequence, LastLedgerSequence: ledgerIndex + LIFETIME },
    }
  }

  override async buildDecodedTx({ unsignedTx }: BuildDecodedTxParams): Promise<DecodedTx> {
    const payment = readEncodedTx(unsignedTx.encodedTx)
    const { Account, Destination, DestinationTag: destinationTag } = payment
    // A tag of 0 is a real tag, so it is compared with undefined instead of being tested for
    // truth.
    return this.createDecodedTx({
      owner: Account,
      to: Destination,
      actions: [await this.describeAction({ unsignedTx, payment })],
      encodedTx: payment,
      extraInfo: destinationTag === undefined ? null : { destinationTag },
    })
  }

  private async describeAction({
    unsignedTx: { swapInfo },
    payment: { Account: from, Destination: to, Amount },
  }: {
    unsignedTx: UnsignedTx
    payment: XrpEncodedTx
  }): Promise<DecodedTxAction> {
    // A swap is shown as a swap, although on the ledger it is a plain payment to the swap's
    // address.
    if (swapInfo) return this.buildInternalSwapAction({ swapInfo, swapToAddress: to })
    return this.buildCoinTransferAction({ from, to, units: BigInt(Amount) })
  }
}
