import type { Transaction } from 'algosdk'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

/** What a site's transaction does to the account itself, whatever it pays. */
export function listWarnings(txs: Transaction[]): string[] {
  const warn = (id: ETranslations, address: string) => appLocale.intl.formatMessage({ id }, { address })
  return txs.flatMap(({ rekeyTo, payment, assetTransfer }) => [
    ...(rekeyTo ? [warn(ETranslations.sig_account_given_away, rekeyTo.toString())] : []),
    ...(payment?.closeRemainderTo
      ? [warn(ETranslations.sig_account_emptied, payment.closeRemainderTo.toString())]
      : []),
    // The amount that is shown is today's, and may be nothing.
    ...(assetTransfer?.closeRemainderTo
      ? [warn(ETranslations.sig_asset_emptied, assetTransfer.closeRemainderTo.toString())]
      : []),
  ])
}
