/*
 * Picks the accounts that are connected through WalletConnect out of the wallet for external
 * accounts.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { WALLET_TYPE_EXTERNAL } from '@shared/constants/walletTypes'
import type { SingletonAccount } from './getSingletonAccountsOfWallet'

/** Of one session, or of all. */
export async function getWalletConnectDBAccounts({
  backgroundApi: { serviceAccount },
  topic,
}: {
  backgroundApi: BackgroundApi
  topic?: string
}): Promise<{ accounts: SingletonAccount[] }> {
  const { accounts } = await serviceAccount.getSingletonAccountsOfWallet({ walletId: WALLET_TYPE_EXTERNAL })
  // With a topic the account's own must equal it. Without one, any topic will do, and accounts
  // that have none are dropped.
  const isWanted = ({ connectionInfo }: SingletonAccount) => {
    const own = connectionInfo?.walletConnect?.topic
    return topic ? own === topic : Boolean(own)
  }
  return { accounts: accounts.filter(isWanted) }
}
