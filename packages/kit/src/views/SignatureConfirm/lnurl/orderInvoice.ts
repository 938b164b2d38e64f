import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { InvalidLightningPaymentRequest } from '@shared/errors'
import {
  findLnurl,
  getLnurlServiceUrl,
  isLightningAddress,
  omitLightningScheme,
} from '@shared/lightning/lnurlTexts'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { LnurlDetails } from '@shared/types/lnurlDetails'
import type { TransferInfo } from '@shared/types/transferInfo'

/** Has a pay service write an invoice, and gives the payment of it. One for anything else is refused. */
export async function orderInvoice({
  lnurlDetails: { callback, metadata, url: payService },
  transferInfo,
  sats,
  comment,
  ...account
}: {
  accountId: string
  networkId: string
  lnurlDetails: LnurlDetails
  /** To the LNURL or the Lightning address. */
  transferInfo: TransferInfo
  sats: string
  comment: string
}): Promise<TransferInfo> {
  const { serviceLightning } = backgroundApiProxy
  const amount = toDecimal(sats).times(1000).toNumber()
  const paymentInfo = await serviceLightning.fetchLnurlPayRequestResult({
    callback,
    params: { amount, comment: comment.trim() || undefined },
  })
  if (!(await serviceLightning.verifyInvoice({ ...account, paymentInfo, metadata, amount }))) {
    const key = ETranslations.dapp_connect_msg_invalid_lightning_payment_request
    throw new InvalidLightningPaymentRequest({ autoToast: true, key })
  }
  const recipient = omitLightningScheme(transferInfo.to)
  // An LNURL can be written so that it reads as an address at another service.
  const isAddress = isLightningAddress(recipient) && getLnurlServiceUrl(recipient) === payService
  return {
    ...transferInfo,
    to: String(paymentInfo.pr),
    amount: sats,
    lnurlPaymentInfo: paymentInfo,
    lightningAddress: isAddress ? recipient : undefined,
    lnurl: findLnurl(recipient) ?? undefined,
    payService,
  }
}
