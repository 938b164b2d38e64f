import { isSameRecord } from '@platform/objectDatabase/records'
import type { ObjectReader, WriteTransaction } from '@platform/ports/objectDatabase'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { DB_MAIN_CONTEXT_ID } from '@shared/constants/localDb'
import { HYPERLIQUID_AGENT_CREDENTIAL_PREFIX } from '@shared/constants/perps'
import { KelvraLocalError } from '@shared/errors'
import { accountBucketStores } from '@background/dbs/local/backup/AccountBucketRecords'
import type {
  AccountBucketRecords,
  AccountBucketStore,
} from '@background/dbs/local/backup/AccountBucketRecords'
import { isPasswordMarker } from '@background/dbs/local/context/checkPassword'
import { migrateAccountBucketRecords } from './migrateAccountBucketRecords'

type Reader = ObjectReader<AccountBucketRecords>

/** For imported keys, watched addresses and outside wallets; they come with the database. */
const singletonWallets = 3

export const hasWallets = (db: Reader): boolean =>
  db.count({ store: 'Account' }) > 0 || db.count({ store: 'Wallet' }) > singletonWallets

/** As after the first start. Who has removed all wallets still has a password. */
export const isUnused = (db: Reader): boolean => {
  const context = db.get({ store: 'Context', id: DB_MAIN_CONTEXT_ID })
  return !hasWallets(db) && !(context && isPasswordMarker(context.verifyString))
}

/** The ids of phrases and private keys. Keys for trading at the exchange come and go without the copy. */
export const getSecretIds = (db: Reader) =>
  db.getIds({ store: 'Credential' }).filter((id) => !id.startsWith(HYPERLIQUID_AGENT_CREDENTIAL_PREFIX))

/** Some imported accounts have a phrase beside their key. */
export const getOwnerId = (credentialId: string) =>
  accountHelpers.getAccountIdFromTonMnemonicCredentialId({ credentialId })

type Wallet = Pick<AccountBucketRecords['Wallet'], 'id' | 'hash'>

/**
 * A database that fell back to an earlier state gives out wallet ids a second time, so the hashes decide. The ids of
 * other secrets are made of the secrets themselves.
 */
export const isSameWallet = (a: Wallet, b: Wallet): boolean =>
  a.hash && b.hash ? a.hash === b.hash : a.id === b.id

type Databases = { db: Reader; backup: Reader }

/** The ids, in the copy, of what it alone still has. Cut-off files are read as they were earlier. */
export function findLostSecretIds({ db, backup }: Databases): string[] {
  const secretIds = new Set(getSecretIds(db))
  const wallets = db.getAll({ store: 'Wallet' }).filter(({ id }) => secretIds.has(id))
  return getSecretIds(backup).filter((id) => {
    const wallet = backup.get({ store: 'Wallet', id })
    return wallet ? !wallets.some((other) => isSameWallet(wallet, other)) : !secretIds.has(id)
  })
}

/** Whether only the copy still has wallets. */
export const hasLostWallets = (databases: Databases): boolean =>
  isUnused(databases.db) ? hasWallets(databases.backup) : findLostSecretIds(databases).length > 0

export const getPasswordMarker = (db: Reader) =>
  db.get({ store: 'Context', id: DB_MAIN_CONTEXT_ID })?.verifyString

/** A database with secrets of its own has gone on since it lost others: replacing it would lose those. */
export function isReplaceable({
  db,
  backup,
  isCopyDue,
}: Databases & {
  /** The database has changed since the copy. Else, what differs is what it has lost. */
  isCopyDue: boolean
}): boolean {
  const secretIds = getSecretIds(db)
  if (secretIds.length === 0) return true
  // All would open with the copy's password again, which may be long forgotten.
  if (isCopyDue && getPasswordMarker(db) !== getPasswordMarker(backup)) return false
  return secretIds.every((id) => {
    const [own, copied] = [db, backup].map((reader) => reader.get({ store: 'Wallet', id }))
    const isOther = own && copied && !isSameWallet(own, copied)
    return !isOther && backup.get({ store: 'Credential', id }) !== undefined
  })
}

/**
 * Afterwards a database holds what another one does, and nothing else. Only what differs is written: with thousands of
 * accounts all else would hold up the screen.
 */
export function replaceAccountBucket({
  tx,
  from,
  to,
}: {
  /** Of the database `to`. */
  tx: WriteTransaction<AccountBucketRecords>
  from: Reader
  to: Reader
}): void {
  const changed = <Name extends AccountBucketStore>(store: Name) =>
    from.getAll({ store }).filter((record) => !isSameRecord(record, to.get({ store, id: record.id })))

  for (const store of accountBucketStores) {
    const removed = to.getIds({ store }).filter((id) => !from.get({ store, id }))
    for (const id of removed) tx.remove({ store, id })
  }
  migrateAccountBucketRecords({
    tx,
    records: {
      cloudSyncItem: changed('CloudSyncItem'),
      context: changed('Context'),
      credential: changed('Credential'),
      device: changed('Device'),
      wallet: changed('Wallet'),
      indexedAccount: changed('IndexedAccount'),
      account: changed('Account'),
    },
  })
  const incomplete = accountBucketStores.filter((store) => tx.count({ store }) !== from.count({ store }))
  if (incomplete.length > 0) throw new KelvraLocalError(`Not all was copied: ${incomplete.join(', ')}`)
}
