import { KelvraLocalError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { EVaultKeyringTypes } from '../../base/keyrings/EVaultKeyringTypes'
import { KeyringBase } from '../../base/keyrings/KeyringBase'
import type { PreparedAccount } from '../../base/types'

/** Offers nothing: only hardware wallets hold keys of this chain. */
export class KeyringHd extends KeyringBase {
  override readonly keyringType = EVaultKeyringTypes.hd

  override async prepareAccounts(): Promise<PreparedAccount[]> {
    const id = ETranslations.global_bulk_add_account_dnx_error
    throw new KelvraLocalError(appLocale.intl.formatMessage({ id }))
  }
}
