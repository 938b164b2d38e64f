/*
 * Turns accounts into sync entries in two stages. Accounts whose activity notifications are off
 * are dropped first, then the remaining ones are looked up on the supported networks that match
 * them. The lookups run side by side, and each gives a list of one entry or none, which are joined
 * at the end.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { IMPL_EVM } from '@shared/networks/chainImpls'
import type { DBAccount } from '@shared/types/dbAccount'
import type { NotificationSyncAccount } from '@shared/types/notification'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { listWithHiddenWallets } from '@shared/notifications/listWithHiddenWallets'

type SupportedNetwork = { networkId: string; impl: string }

/** Says where each account that tells of its activity is found: an entry for each of its networks. */
export async function convertToSyncAccounts({
  backgroundApi,
  dbAccounts,
  notificationWallets,
}: {
  backgroundApi: BackgroundApi
  dbAccounts: DBAccount[]
  notificationWallets?: RefilledWallet[]
}): Promise<{ syncAccounts: NotificationSyncAccount[]; supportNetworksFiltered: SupportedNetwork[] }> {
  const { serviceAccount, serviceNotification, simpleDb } = backgroundApi
  const wallets = notificationWallets ?? (await serviceNotification.getNotificationWalletsWithAccounts())
  const { supportNetworksFiltered } = await serviceNotification.getSupportedNetworks()
  await serviceNotification.fixAccountActivityNotificationSettings({ notificationWallets: wallets })
  // Read only after the settings were fixed for these wallets; an earlier read would have the
  // filter below work on the state before that.
  const notificationSettingsRawData = await simpleDb.notificationSettings.getRawData()
  const walletsById = new Map(listWithHiddenWallets(wallets).map((wallet) => [wallet.id, wallet]))

  const findOnNetwork = async (
    dbAccount: DBAccount,
    { networkId, impl }: SupportedNetwork,
  ): Promise<NotificationSyncAccount[]> => {
    const { id: accountId } = dbAccount
    // A lookup that fails counts like an account without a display address: it gives no entry, and
    // the other lookups go on.
    const account = await serviceAccount
      .getAccount({ accountId, networkId, dbAccount })
      .catch(() => undefined)
    const accountAddress = account?.addressDetail.displayAddress
    if (!account || !accountAddress) return []
    const walletId = accountHelpers.getWalletIdFromAccountId({ accountId })
    // Wallets of single accounts have no name of their own.
    const walletName = accountHelpers.isOthersWallet({ walletId }) ? '' : walletsById.get(walletId)?.name
    // Wallet 'Main' and account 'Account 1' give 'Main / Account 1'; with an empty or unknown
    // wallet name only 'Account 1' is left.
    const accountName = [walletName, account.name].filter(Boolean).join(' / ')
    // EVM entries carry the implementation in place of a network id.
    const network = impl === IMPL_EVM ? { networkImpl: impl } : { networkId }
    const isWithManyAddresses = account.type === EDBAccountType.UTXO
    // False for other account types. Neither false nor an empty xpub spreads anything, so the key
    // is then absent from the entry.
    const xpub =
      isWithManyAddresses && (await serviceAccount.getAccountXpub({ accountId, networkId, dbAccount }))
    return [{ ...network, accountAddress, ...(xpub && { xpub }), accountId, accountName }]
  }

  const found = dbAccounts
    .filter(({ id: accountId, indexedAccountId }) =>
      simpleDb.notificationSettings.isAccountActivityEnabled({
        notificationSettingsRawData,
        walletId: accountHelpers.getWalletIdFromAccountId({ accountId }),
        accountId,
        indexedAccountId,
      }),
    )
    .flatMap((account) =>
      supportNetworksFiltered
        .filter(({ impl, networkId }) => impl === account.impl || networkId === account.createAtNetwork)
        .map((network) => findOnNetwork(account, network)),
    )
  return { syncAccounts: (await Promise.all(found)).flat(), supportNetworksFiltered }
}
