import { InvalidLightningPaymentRequest } from '@shared/errors'
import { getInvoiceAmount, getInvoiceTag } from '@shared/lightning/decodeInvoice'
import type { DecodedInvoice } from '@shared/lightning/decodeInvoice'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { LightningConfig, LightningEncodedTx } from '@shared/types/lightning'
import type { TransferInfo } from '@shared/types/transferInfo'

/** The invoice's own amount counts; who pays chooses only where it has none. */
export function buildLightningTx({
  transferInfo: { amount: chosen, lightningAddress, payService, lnurlPaymentInfo },
  decodedInvoice,
  config,
}: {
  transferInfo: TransferInfo
  decodedInvoice: DecodedInvoice
  config: LightningConfig
}): LightningEncodedTx {
  const { paymentRequest: invoice, timeExpireDate } = decodedInvoice
  const paymentHash = getInvoiceTag(decodedInvoice, 'payment_hash')
  if (!invoice || !paymentHash) throw new InvalidLightningPaymentRequest()
  const amount = getInvoiceAmount(decodedInvoice) ?? (chosen || '0')
  return {
    invoice,
    paymentHash,
    amount,
    lightningAddress,
    payService,
    expired: String(timeExpireDate),
    created: String(Math.floor(Date.now() / 1000)),
    description: getInvoiceTag(decodedInvoice, 'description'),
    fee: 0,
    isExceedTransferLimit: toDecimal(amount).gt(config.maxSendAmount),
    config,
    successAction: lnurlPaymentInfo?.successAction,
    decodedInvoice,
  }
}
