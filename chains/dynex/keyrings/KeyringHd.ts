import { KelvraLocalError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { KeyringWithoutKeys } from '../../base/keyrings/KeyringWithoutKeys'
import type { PreparedAccount } from '../../base/types'

/** Tells why there is no account: only hardware wallets hold keys of this chain. */
export class KeyringHd extends KeyringWithoutKeys {
  override async prepareAccounts(): Promise<PreparedAccount[]> {
    const id = ETranslations.global_bulk_add_account_dnx_error
    throw new KelvraLocalError(appLocale.intl.formatMessage({ id }))
  }
}
