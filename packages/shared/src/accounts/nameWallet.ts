import { appLocale } from '../locale/appLocale'
import type { DBWallet } from '../types/dbWallet'
import { singletonWalletNames } from './singletonWalletNames'

/** In the user's language, where the wallet has no name of its own. */
export function nameWallet({ id, name }: Pick<DBWallet, 'id' | 'name'>): string {
  const messageId = singletonWalletNames[id]
  return messageId ? appLocale.intl.formatMessage({ id: messageId }) : name
}
