import {
  WALLET_TYPE_EXTERNAL,
  WALLET_TYPE_IMPORTED,
  WALLET_TYPE_WATCHING,
} from '@shared/constants/walletTypes'
import { ETranslations } from '@shared/locale/ETranslations'

/** By wallet id: the wallets of single accounts are stored without names of their own. */
export const singletonWalletNames: Readonly<Record<string, ETranslations | undefined>> = {
  [WALLET_TYPE_IMPORTED]: ETranslations.wallet_imported_accounts,
  [WALLET_TYPE_WATCHING]: ETranslations.wallet_watched_accounts,
  [WALLET_TYPE_EXTERNAL]: ETranslations.wallet_connected_accounts,
}
