import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { V4MigrationForAccount } from './V4MigrationForAccount'
import type { DerivedAccount } from './planAccounts'

/** Accounts of one number share a name here: the first one's. Names that the user has chosen in this version stay. */
export async function addIndexedAccounts({
  manager: { backgroundApi },
  walletId,
  isNewWallet,
  accounts,
}: {
  manager: V4MigrationForAccount
  walletId: string
  /** Its accounts have default names so far. */
  isNewWallet: boolean
  accounts: DerivedAccount[]
}): Promise<void> {
  const { localDb, serviceAccount, serviceVudadCloudSync } = backgroundApi
  const names = new Map<number, string>()
  for (const { index, v4account } of accounts) {
    if (!names.has(index)) names.set(index, v4account.name)
  }
  const { indexedAccounts } = await localDb.getAllIndexedAccounts()
  const named = new Set(
    indexedAccounts
      .filter(
        ({ index, name }) =>
          !isNewWallet || name !== accountHelpers.buildBaseAccountName({ nextAccountId: index + 1 }),
      )
      .map(({ id }) => id),
  )
  const added = await serviceAccount.addIndexedAccount({
    walletId,
    indexes: [...names.keys()].toSorted((a, b) => a - b),
    skipIfExists: true,
  })
  await serviceVudadCloudSync.syncManagers.indexedAccount.offerNames(
    added.flatMap((account) => {
      const name = names.get(account.index)
      return name && name !== account.name && !named.has(account.id) ? { ...account, name } : []
    }),
  )
}
