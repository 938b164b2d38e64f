/*
 * Does the groundwork of an import: checks the name, then gets the vault for the wallet and
 * network, and the derive info if a derive type was given.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { VaultBase } from '@chains/base/VaultBase'
import { vaultFactory } from '@chains/vaultFactory'
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'
import type { ImportOptions } from './addPreparedAccounts'

/** Refuses a name that is taken before anything is asked of the user. */
export async function prepareImport({
  backgroundApi: { localDb, serviceNetwork },
  walletId,
  networkId,
  deriveType,
  name,
  shouldCheckDuplicateName,
}: ImportOptions & { backgroundApi: BackgroundApi; walletId: string }): Promise<{
  vault: VaultBase
  deriveInfo: AccountDeriveInfo | undefined
}> {
  // Comes first so that a taken name rejects before a vault is made. An empty name, or a caller
  // that doesn't want the check, passes.
  if (name && shouldCheckDuplicateName) await localDb.ensureAccountNameNotDuplicate({ walletId, name })
  return {
    vault: await vaultFactory.getWalletOnlyVault({ networkId, walletId }),
    deriveInfo: deriveType
      ? await serviceNetwork.getDeriveInfoOfNetwork({ networkId, deriveType })
      : undefined,
  }
}
