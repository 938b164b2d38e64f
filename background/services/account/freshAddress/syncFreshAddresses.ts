/*
 * Renews the stored address lists of Bitcoin accounts. The two starting functions decide what
 * qualifies and launch the work without waiting for it: one hands on the indexed account of a
 * given account, the other each qualifying account under an indexed account. The last function
 * does the work for one account: it fetches, merges with what is stored, writes the lists and then
 * notes the owner under the same key.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { settingsPersistAtom } from '@background/states/atoms'
import { vaultFactory } from '@chains/vaultFactory'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { mergeFreshAddresses } from './mergeFreshAddresses'

type OnNetwork = { backgroundApi: BackgroundApi; networkId: string }

/**
 * The promise is dropped on purpose, so callers return before the sync is done and can't tell from
 * their own result whether it succeeded.
 */
const startInBackground = (run: () => Promise<void>): void => {
  void runAndLogFailure('Fresh addresses were not synchronised', run)
}

/** Starts it for all accounts that belong together with the given one. */
export async function startSyncByAccountId({
  backgroundApi: { serviceAccount, serviceFreshAddress },
  accountId,
  networkId,
}: OnNetwork & { accountId: string }): Promise<void> {
  // With a constant here, the check depends on the account and network alone; the user's setting
  // isn't read in this function.
  const enableBTCFreshAddress = true
  if (!accountHelpers.isEnabledBtcFreshAddress({ accountId, networkId, enableBTCFreshAddress })) return
  const account = await serviceAccount.getDBAccount({ accountId })
  const indexedAccount = await serviceAccount.getIndexedAccountByAccount({ account })
  // An account that belongs to no indexed account isn't synchronised this way.
  if (!indexedAccount) return
  startInBackground(() =>
    serviceFreshAddress.syncBTCFreshAddressByIndexedAccountId({
      indexedAccountId: indexedAccount.id,
      networkId,
    }),
  )
}

/** Starts it for the accounts of all address types. */
export async function startSyncByIndexedAccountId({
  backgroundApi: { serviceAccount, serviceFreshAddress, serviceNetwork },
  indexedAccountId,
  networkId: givenNetworkId,
}: OnNetwork & { indexedAccountId: string }): Promise<void> {
  const isAllNetwork = networkHelpers.isAllNetwork({ networkId: givenNetworkId })
  if (!isAllNetwork && !networkHelpers.isBTCNetwork(givenNetworkId)) return
  const { enableBTCFreshAddress } = await settingsPersistAtom.get()
  if (!enableBTCFreshAddress) return
  // The lists are kept per network, so for the view of all networks the `btc` network stands in.
  const networkId = isAllNetwork ? getNetworkIdsMap().btc : givenNetworkId
  if (!(await serviceNetwork.containsNetwork({ networkId }))) return
  const { networkAccounts } = await serviceAccount.getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes({
    networkId,
    indexedAccountId,
    excludeEmptyAccount: true,
  })
  for (const { account, deriveType } of networkAccounts) {
    const accountId = account?.id
    const isEnabled = accountHelpers.isEnabledBtcFreshAddress({ accountId, networkId, enableBTCFreshAddress })
    if (!accountId || !isEnabled) continue
    // The loop doesn't wait, so the accounts are synchronised side by side and a slow one doesn't
    // hold up the others.
    startInBackground(() => serviceFreshAddress.syncBTCFreshAddress({ networkId, accountId, deriveType }))
  }
}

/** Renews the lists of one account, and notes whose they are. */
export async function syncFreshAddresses({
  backgroundApi: { localDb, serviceAccount, serviceFreshAddress, simpleDb },
  networkId,
  accountId,
  deriveType,
}: OnNetwork & { accountId: string; deriveType: string }): Promise<void> {
  const dbAccount = await serviceAccount.getDBAccount({ accountId })
  const xpubSegwit = dbAccount.xpubSegwit || dbAccount.xpub
  if (!xpubSegwit) return
  const vault = await vaultFactory.getVault({ networkId, accountId })
  const fetched = await vault.fetchFreshAddresses({ dbAccount, deriveType })
  // Read after the fetch, so that payments made while it ran count too. These are the addresses of
  // the whole network; the merge picks out those that occur in this account's lists.
  const pendingAddresses = await serviceFreshAddress.getLocalPendingTxsForFreshAddress({ networkId })

  const key = { networkId, xpubSegwit }
  // Read only now, just before the write. Read before the fetch, it would lack the addresses that
  // getAddressesByPage derived and stored in the meantime, and the write would drop them.
  const known = await simpleDb.btcFreshAddress.getBTCFreshAddresses(key)
  const value = mergeFreshAddresses({ fetched, known, pendingAddresses })
  await simpleDb.btcFreshAddress.updateBTCFreshAddresses({ ...key, value })

  const walletId = accountHelpers.getWalletIdFromAccountId({ accountId })
  const wallet = await localDb.getWalletSafe({ walletId })
  // The id is that of the indexed account where there is one, else the account's own. The wallet's
  // name is undefined if the wallet isn't found.
  const owner = {
    lastUsedAccountName: dbAccount.name,
    lastUsedAccountId: dbAccount.indexedAccountId ?? accountId,
    lastUsedWalletName: wallet?.name,
  }
  // Uses the same key as the lists, so the extended public key found for an address leads straight
  // to its owner.
  await simpleDb.btcFreshAddressMeta.updateRecord({ ...key, patch: owner })
}
