import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { KelvraLocalError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { QRCodeResult } from '@shared/types/qrCode'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { parseOnChainAmount } from './parseOnChainAmount'
import { isAskedFor, type ScannedPayment } from './readPayment'

type Payer = {
  accountId: string
  result: QRCodeResult
  payment: ScannedPayment
  /** What is being sent already, which may be what the code asks for. */
  chosen?: TokenInfo
}

/** What a payment code asks for: the token, and how much of it unless that is left open. */
export async function loadScannedPayment({ accountId, result, payment, chosen }: Payer) {
  const { network, tokenAddress } = payment
  const { serviceToken } = backgroundApiProxy
  const query = { accountId, networkId: network.id }
  const load = () =>
    tokenAddress === undefined
      ? serviceToken.getNativeToken(query)
      : serviceToken.getToken({ ...query, tokenIdOnNetwork: tokenAddress })
  const token = chosen && isAskedFor(payment, chosen) ? chosen : await load()
  // Any other token in its place would be another payment.
  if (!token) {
    const id = tokenAddress ? ETranslations.scan_token_unknown : ETranslations.send_balance_load_failed
    throw new KelvraLocalError(appLocale.intl.formatMessage({ id }))
  }
  return { token, amount: await parseOnChainAmount(result, token) }
}
