/*
 * Moves single accounts, those of a private key and those that are only watched, as the move step
 * that moveAccounts calls. Both kinds end in a callback that links the old id to the new one, and
 * both throw if no account was added, so that the caller can report the failure. The key import is
 * shared with HD wallets, whose underivable accounts come in the same way.
 */
import { encodeSensitiveTextAsync } from '@secret/index'
import { KelvraError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import type { V4DBAccount } from '@shared/types/v4Records'
import { addMatchingAccounts } from './addMatchingAccounts'
import type { OnAccountMigrated } from './addMatchingAccounts'
import { requireServedNetworkId } from './findDerivation'
import type { MoveAccount } from './moveAccounts'
import type { V4MigrationForAccount } from './V4MigrationForAccount'

export const migrateImportedAccount: MoveAccount = async ({ manager, v4account }) => {
  // Before the key is decrypted, which takes a while.
  const networkId = requireServedNetworkId(v4account)
  const { id: accountId } = v4account
  const { exportedPrivateKey, privateKey } = await manager.revealV4ImportedPrivateKey({ accountId })
  await importPrivateKey({ manager, v4account, networkId, privateKey, exportedPrivateKey })
}

/** Makes an imported account of the key, whatever the old account was. */
export async function importPrivateKey({
  manager,
  v4account,
  networkId,
  privateKey,
  exportedPrivateKey = '',
}: {
  manager: V4MigrationForAccount
  v4account: V4DBAccount
  networkId: string
  /** Hex. */
  privateKey: string
  exportedPrivateKey?: string
}): Promise<void> {
  // The stored secret is always the hex key, even when the exported form is what the matching goes
  // by.
  const credential = await encodeSensitiveTextAsync({ text: privateKey })
  // The exported form goes first as input, since it may tell more than bare hex; an empty one
  // falls back to the hex key.
  const added = await addMatchingAccounts({
    manager,
    networkId,
    v4account,
    input: { input: exportedPrivateKey || privateKey, validatePrivateKey: true, validateXprvt: true },
    step: 'migrateImportedAccounts addImportedAccount',
    add: (options) =>
      manager.backgroundApi.serviceAccount.addImportedAccountWithCredential({ ...options, credential }),
    onAccountMigrated: rememberAccount(manager),
  })
  if (added.length === 0) throw new AccountNotAdded()
}

export const migrateWatchingAccount: MoveAccount = async ({ manager, v4account }) => {
  const account = {
    networkId: requireServedNetworkId(v4account),
    v4account,
    onAccountMigrated: rememberAccount(manager),
  }
  // Some chains don't take the extended key that the record holds.
  for (const input of [v4account.xpub, v4account.address]) {
    // The extended key is tried first, and the address only if that added nothing. Empty inputs
    // are skipped.
    if (input && (await manager.addV5WatchingAccount({ ...account, input })).length > 0) return
  }
  throw new AccountNotAdded()
}

const rememberAccount =
  ({ backgroundApi: { simpleDb } }: V4MigrationForAccount): OnAccountMigrated =>
  (v5account, v4account) =>
    simpleDb.v4MigrationResult.saveAccounts([{ v4id: v4account.id, v5id: v5account.id }])

class AccountNotAdded extends KelvraError {
  constructor() {
    super({ key: ETranslations.v4_migration_left_failed })
  }
}
