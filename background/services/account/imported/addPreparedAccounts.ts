/*
 * The common last step for imported and watch-only accounts: it stores them and lets the rest of
 * the app know. An expected address can stop it before anything is written. After the write, a
 * stored key makes the backup expire, then the update event goes out, and the earlier names are
 * recorded in the background.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import type { PreparedAccount } from '@chains/base/types'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

/** What imported and watch-only accounts are added with. */
export type ImportOptions = {
  networkId: string
  deriveType?: string
  name?: string
  /** For an account that has no name otherwise. */
  fallbackName?: string
  shouldCheckDuplicateName?: boolean
  /** Nothing is added when the account turns out to have another address. */
  skipAddIfNotEqualToAddress?: string
  skipEventEmit?: boolean
}

export type ImportResult = {
  networkId: string
  walletId: string
  accounts: PreparedAccount[]
  /** They were there before. */
  isOverrideAccounts: boolean
}

export async function addPreparedAccounts({
  backgroundApi,
  walletId,
  networkId,
  accounts,
  importedCredential,
  fallbackName,
  skipAddIfNotEqualToAddress: expectedAddress,
  skipEventEmit,
}: Omit<ImportOptions, 'deriveType' | 'name' | 'shouldCheckDuplicateName'> & {
  backgroundApi: BackgroundApi
  walletId: string
  accounts: PreparedAccount[]
  /** The accounts' key, encrypted under this password. */
  importedCredential?: { credential: string; password: string }
}): Promise<ImportResult> {
  const { localDb, serviceAccount, serviceDBBackup } = backgroundApi
  // A different address is a normal outcome and not an error: callers recognise it by the empty
  // `accounts`.
  if (expectedAddress && isOtherAddress({ accounts, expectedAddress })) {
    return { networkId, walletId, accounts: [], isOverrideAccounts: false }
  }
  const { isOverrideAccounts, existsAccounts } = await localDb.addAccountsToWallet({
    walletId,
    accounts,
    importedCredential,
    skipEventEmit,
    allAccountsBelongToNetworkId: networkId,
    // A fallback name is used as it is, without a number. If it is missing or empty, the name is
    // built from the next account id.
    accountNameBuilder: ({ nextAccountId }) =>
      fallbackName || accountHelpers.buildBaseAccountName({ nextAccountId }),
  })
  // Only an import with a key does this; watch-only accounts leave the backup alone. It is
  // awaited, so if it fails, the call fails although the accounts are already stored.
  if (importedCredential) await serviceDBBackup.expireBackup()
  appEventBus.emit(EAppEventBusNames.AccountUpdate)
  // Not awaited, because the result doesn't depend on it and the accounts are stored by now.
  void runAndLogFailure('Earlier account names could not be recorded', () =>
    serviceAccount.addAccountNameChangeHistory({ accounts, existsAccounts }),
  )
  return { networkId, walletId, accounts, isOverrideAccounts }
}

function isOtherAddress({
  accounts: [account, ...others],
  expectedAddress,
}: {
  accounts: PreparedAccount[]
  expectedAddress: string
}): boolean {
  // Compares only a single account that has an address. With none, with several or with an empty
  // address there is no clear counterpart, and the import goes on.
  if (!account?.address || others.length > 0) return false
  // Case is ignored, as the same EVM address may be written with or without its mixed-case
  // checksum.
  return account.address.toLowerCase() !== expectedAddress.toLowerCase()
}
