/*
 * Works out which accounts stand for the user on each of the given networks. With an indexed
 * account, the id for each derive type is computed and looked up among `dbAccounts`, so an account
 * that isn't stored can still be reported. Without one, the stored accounts are matched to the
 * networks directly. Results follow the order of `networkIds`. The caller must load `dbAccounts`
 * beforehand, since none are read here.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { DBAccount } from '@shared/types/dbAccount'

export type AccountOnNetwork = {
  accountId: string
  networkId: string
  deriveType: string
  /** Missing while there is none. */
  dbAccount?: DBAccount
}

type Search = {
  backgroundApi: BackgroundApi
  networkIds: string[]
  dbAccounts: DBAccount[]
}

type IndexedSearch = Search & {
  indexedAccountId: string
  /** In place of the one that the user chose for each network. */
  deriveType?: string
  /** Each account that exists, also where a network shows the chosen type alone. */
  allTypes?: boolean
}

/** One stored account may serve several networks, and one network may show the accounts of several derive types. */
export async function findAccountsOnNetworks({
  indexedAccountId,
  ...search
}: Omit<IndexedSearch, 'indexedAccountId'> & {
  /** Missing for an account of a wallet that holds single accounts. */
  indexedAccountId?: string
}): Promise<AccountOnNetwork[]> {
  const found = indexedAccountId
    ? await findIndexedAccounts({ ...search, indexedAccountId })
    : await findSingleAccount(search)
  return found.flat()
}

/**
 * Reports existing accounts only. A network that none of them fits gives an empty list, which
 * `flat` removes.
 */
function findSingleAccount({
  backgroundApi: { serviceNetwork },
  networkIds,
  dbAccounts,
}: Search): Promise<AccountOnNetwork[][]> {
  return Promise.all(
    networkIds.map((networkId) =>
      Promise.all(
        dbAccounts
          .filter((account) => accountHelpers.isAccountCompatibleWithNetwork({ account, networkId }))
          .map(async (account) => {
            const { deriveType } = await serviceNetwork.getDeriveTypeByDBAccount({ networkId, account })
            return { accountId: account.id, networkId, deriveType, dbAccount: account }
          }),
      ),
    ),
  )
}

async function findIndexedAccounts({
  backgroundApi: { serviceAccount, serviceNetwork, simpleDb },
  networkIds,
  dbAccounts,
  indexedAccountId,
  deriveType,
  allTypes,
}: IndexedSearch): Promise<AccountOnNetwork[][]> {
  // Keyed by id because the ids computed below are looked up here. Networks that compute the same
  // id share one stored account.
  const accountsById = new Map(dbAccounts.map((account) => [account.id, account]))
  const { walletId } = accountHelpers.parseIndexedAccountId({ indexedAccountId })
  const { networkIdsCompatible } = await serviceNetwork.getNetworkIdsCompatibleWithWalletId({ walletId })
  const compatibleIds = new Set(networkIdsCompatible)
  const rawData = await simpleDb.accountSelector.getRawData()

  return Promise.all(
    networkIds.map(async (networkId) => {
      const settings = await serviceNetwork.getVaultSettings({ networkId })
      // An explicit type comes first, then the user's choice for this network, then 'default'.
      const chosenType =
        deriveType ?? (await serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId, rawData })) ?? 'default'
      const candidates = await Promise.all(
        Object.keys(settings.accountDeriveInfo).map(async (candidate) => {
          const ofType = { networkId, deriveType: candidate }
          const accountId = await serviceAccount.getDbAccountIdFromIndexedAccountId({
            ...ofType,
            indexedAccountId,
          })
          return { ...ofType, accountId, dbAccount: accountsById.get(accountId) }
        }),
      )
      // The chosen type stays if it's stored or if the wallet can use the network. Another type
      // must be stored, and either the caller or the network must want it. With BIP84 chosen on a
      // compatible network that merges types, and only BIP86 stored, both are listed, BIP84
      // without a `dbAccount`.
      return candidates.filter((candidate) =>
        candidate.deriveType === chosenType
          ? candidate.dbAccount || compatibleIds.has(networkId)
          : candidate.dbAccount && (allTypes || settings.mergeDeriveAssetsEnabled),
      )
    }),
  )
}
