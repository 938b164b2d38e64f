import { useIntl } from 'react-intl'
import {
  WALLET_TYPE_EXTERNAL,
  WALLET_TYPE_IMPORTED,
  WALLET_TYPE_WATCHING,
} from '@shared/constants/walletTypes'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DBWallet } from '@shared/types/dbWallet'

const namesById: Record<string, ETranslations | undefined> = {
  [WALLET_TYPE_IMPORTED]: ETranslations.wallet_imported_accounts,
  [WALLET_TYPE_WATCHING]: ETranslations.wallet_watched_accounts,
  [WALLET_TYPE_EXTERNAL]: ETranslations.wallet_connected_accounts,
}

/** The wallets of single accounts have no names of their own. Empty without a wallet. */
export function useWalletName({ id = '', name = '' }: Partial<Pick<DBWallet, 'id' | 'name'>> = {}): string {
  const intl = useIntl()
  const messageId = namesById[id]
  return messageId ? intl.formatMessage({ id: messageId }) : name
}
