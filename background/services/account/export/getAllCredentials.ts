/*
 * Sorts the stored credentials by whether the wallet or account that owns them still exists. The
 * ids of all wallets and accounts go into one set, in which the owner of a credential is looked
 * up.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { DBCredential } from '@shared/types/dbCredential'

/** Those that are left of removed wallets and accounts come apart. Agents belong to neither. */
export async function getAllCredentials({
  backgroundApi: { localDb },
}: {
  backgroundApi: BackgroundApi
}): Promise<{ credentials: DBCredential[]; credentialsRemoved: DBCredential[] }> {
  const [stored, { wallets }, { accounts }] = await Promise.all([
    localDb.getAllCredentials(),
    localDb.getAllWallets(),
    localDb.getAllAccounts(),
  ])
  const existingIds = new Set([...wallets, ...accounts].map(({ id }) => id))
  const isLeftOver = ({ id: credentialId }: DBCredential) => {
    const ownerId = accountHelpers.getAccountIdFromTonMnemonicCredentialId({ credentialId })
    const hasOwner =
      accountHelpers.isHdWallet({ walletId: ownerId }) ||
      accountHelpers.isImportedAccount({ accountId: ownerId })
    // A credential counts as left over only if its owner is an HD wallet or imported account by
    // its id; other kinds stay in the first list.
    return hasOwner && !existingIds.has(ownerId)
  }
  return {
    credentials: stored.filter((credential) => !isLeftOver(credential)),
    credentialsRemoved: stored.filter(isLeftOver),
  }
}
