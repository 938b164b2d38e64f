import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import type { DBAccount } from '@shared/types/dbAccount'

type Restored = { backgroundApi: BackgroundApi; walletId: string; accounts: DBAccount[] }

/** Puts accounts from a backup into a wallet, which may have another id than the one that they were in. */
export async function restoreAccountsToWallet({
  importedCredential,
  ...restored
}: Restored & {
  /** The accounts' key, encrypted under this password. */
  importedCredential?: { credential: string; password: string }
}): Promise<void> {
  const { backgroundApi, walletId, accounts } = restored
  if (accountHelpers.isHdWallet({ walletId }) || accountHelpers.isHwWallet({ walletId })) {
    await restoreIndexedAccounts(restored)
  } else {
    await backgroundApi.localDb.addAccountsToWallet({ walletId, accounts, importedCredential })
  }
}

async function restoreIndexedAccounts({ backgroundApi, walletId, accounts }: Restored): Promise<void> {
  const { localDb, serviceAccount } = backgroundApi
  const moved = accounts.map((account) => moveToWallet({ account, walletId }))
  // Accounts can't be read without their indexed account.
  const indexes = [...new Set(moved.map(({ index }) => index))]
  await serviceAccount.addIndexedAccount({ walletId, indexes, skipIfExists: true })
  const { existsAccounts } = await localDb.addAccountsToWallet({
    walletId,
    accounts: moved.map(({ account }) => account),
  })

  const existingIds = new Set(existsAccounts.map(({ id }) => id))
  const wallet = await serviceAccount.getWalletSafe({ walletId })
  for (const { account, index, indexedAccountId } of moved) {
    if (existingIds.has(account.id)) continue
    const { name } = account
    if (wallet?.xfp) {
      await serviceAccount.setUniversalIndexedAccountName({
        name,
        indexedAccountId,
        index,
        walletXfp: wallet.xfp,
      })
    } else {
      await serviceAccount.setAccountName({ name, indexedAccountId })
    }
  }
}

function moveToWallet({ account, walletId }: { account: DBAccount; walletId: string }) {
  const { id: accountId, indexedAccountId: oldId = '', impl: networkImpl, template, type } = account
  const { index = 0 } = accountHelpers.parseIndexedAccountId({ indexedAccountId: oldId })
  const indexedAccountId = accountHelpers.buildIndexedAccountId({ walletId, index })
  const id = accountHelpers.buildHDAccountId({
    walletId,
    networkImpl,
    index: account.pathIndex,
    template,
    idSuffix: accountHelpers.parseAccountId({ accountId }).idSuffix,
    isUtxo: type === EDBAccountType.UTXO,
  })
  return { account: { ...account, id, indexedAccountId }, index, indexedAccountId }
}
