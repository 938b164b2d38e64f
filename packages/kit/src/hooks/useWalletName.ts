import { useIntl } from 'react-intl'
import { singletonWalletNames } from '@shared/accounts/singletonWalletNames'
import type { DBWallet } from '@shared/types/dbWallet'

/** In the user's language, where the wallet has no name of its own. Empty without a wallet. */
export function useWalletName({ id = '', name = '' }: Partial<Pick<DBWallet, 'id' | 'name'>> = {}): string {
  const intl = useIntl()
  const messageId = singletonWalletNames[id]
  return messageId ? intl.formatMessage({ id: messageId }) : name
}
