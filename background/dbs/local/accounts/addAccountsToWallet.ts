/*
 * Stores a batch of accounts in a wallet, merging each with the record that already has its id,
 * and reports what was replaced. With an imported key, the credentials are written in the same
 * transaction as the accounts. For wallets that have indexed accounts the merged records are
 * written as they are. For the others the wallet's list grows, blank names are filled from its
 * counter, and the names are matched with cloud sync before the records are written.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import type { DBAccount } from '@shared/types/dbAccount'
import { writeEncrypted } from '../context/writeEncrypted'
import { copyRecord } from '../storage/copyRecord'
import type { LocalDatabase, LocalDbTransaction } from '../storage/LocalDatabase'
import { getLiveRecord } from '../storage/readRecords'
import { toStoredRecord } from '../storage/toStoredRecord'
import { txAddRecords } from '../storage/writeRecords'
import { buildSyncItems } from '../syncItems/buildSyncItems'
import type { DatabaseCloudSync } from '../syncItems/RecordSyncManager'
import { txAddAndUpdateSyncItems } from '../syncItems/txAddAndUpdateSyncItems'
import { txCreateSynced } from '../syncItems/txCreateSynced'
import { txSettleAccountOrder } from './txSettleAccountOrder'

type NewAccounts = {
  cloudSync: DatabaseCloudSync
  walletId: string
  accounts: DBAccount[]
  /** Names the accounts that come without a name. */
  accountNameBuilder?: (args: { nextAccountId: number }) => string
}

type AddedAccounts = {
  isOverrideAccounts: boolean
  /** As they were stored before. */
  existsAccounts: DBAccount[]
}

/** Accounts that are stored already are replaced, but keep their place and what they have on other networks. */
export function addAccountsToWallet({
  db,
  importedCredential,
  ...accounts
}: NewAccounts & {
  db: LocalDatabase
  /** The accounts' key, encrypted under this password. */
  importedCredential?: { credential: string; password: string }
}): Promise<AddedAccounts> {
  if (!importedCredential) return db.write((tx) => txAddAccounts({ ...accounts, tx }))
  return writeEncrypted({
    db,
    password: importedCredential.password,
    // The key comes in encrypted already, so this step just hands it on.
    encrypt: () => importedCredential.credential,
    write: ({ tx, credential }) => {
      // An account that is added again gets its credential replaced, so there is one per account
      // id.
      for (const { id } of accounts.accounts) {
        const stored = tx.get({ store: 'Credential', id })
        if (stored) stored.credential = credential
        else txAddRecords({ tx, name: 'Credential', records: [{ id, credential }] })
      }
      return txAddAccounts({ ...accounts, tx })
    },
  })
}

/** Without any, an account is on all of them. */
const joinNetworks = (stored: readonly string[] = [], added: readonly string[] = []) =>
  stored.length > 0 && added.length > 0 ? [...new Set([...stored, ...added])] : undefined

async function txAddAccounts({
  tx,
  cloudSync,
  walletId,
  accounts,
  accountNameBuilder = accountHelpers.buildBaseAccountName,
}: NewAccounts & { tx: LocalDbTransaction }): Promise<AddedAccounts> {
  const wallet = getLiveRecord({ tx, name: 'Wallet', id: walletId })
  // Comes before the list grows below, since an account's default place follows from its position
  // there.
  txSettleAccountOrder({ tx, walletId })
  // If an id occurs twice in one call, the last account wins, at the position of the first.
  const byId = new Map(accounts.map((account) => [account.id, account]))
  const records = [...byId.values()].map((record) => toStoredRecord({ name: 'Account', record }))
  // Taken before the merge, so it holds the accounts whose name the caller chose. One that merely
  // keeps its stored name ends up neither here nor in unnamed.
  const named = records.filter(({ name }) => name)

  const existsAccounts: DBAccount[] = []
  for (const record of records) {
    const stored = tx.get({ store: 'Account', id: record.id })
    if (!stored) continue
    // Copied before anything is replaced, because callers get the earlier state.
    existsAccounts.push(copyRecord(stored))
    // An empty name counts as none, while a saved place of 0 would be kept, hence the two
    // different operators.
    record.name ||= stored.name
    record.accountOrderSaved ??= stored.accountOrderSaved
    // On the same network the new address wins; those on other networks stay.
    record.addresses = { ...stored.addresses, ...record.addresses }
    record.networks = joinNetworks(stored.networks, record.networks)
    // The merged record is added under the same id later, so the old one makes way first.
    tx.remove({ store: 'Account', id: stored.id })
  }

  const write = async () => {
    txAddRecords({ tx, name: 'Account', records })
    return { isOverrideAccounts: existsAccounts.length > 0, existsAccounts }
  }
  // Accounts of the other wallets have the name and the place of their indexed account.
  if (!accountHelpers.isOthersWallet({ walletId })) return write()

  // Known ids keep their position and new ones go to the end: [a, b] with [b, c] gives [a, b, c].
  wallet.accounts = [...new Set([...wallet.accounts, ...byId.keys()])]
  const unnamed = records.filter(({ name }) => !name)
  for (const record of unnamed) {
    // The count starts at 1. Two unnamed accounts in a new wallet get numbers 1 and 2 and leave
    // the counter at 3.
    const { accountGlobalNum: nextAccountId = 1 } = wallet.nextIds
    record.name = accountNameBuilder({ nextAccountId })
    wallet.nextIds.accountGlobalNum = nextAccountId + 1
  }
  // A name that was chosen now is newer than whatever was synced; without one, an account gets its old name back.
  const manager = cloudSync.syncManagers.account
  const items = await buildSyncItems({ manager, dbRecords: named })
  await txAddAndUpdateSyncItems({ tx, cloudSync, items })
  return txCreateSynced({
    tx,
    manager,
    creations: unnamed.map((account) => ({
      target: { dataType: EVudadCloudSyncDataType.Account, targetId: account.id, account },
      hasDefaultName: true,
      // Changes the very object that write stores. A synced name that is blank leaves the
      // generated one in place.
      takeOver: ({ name }) => Object.assign(account, { name: name || account.name }),
    })),
    write,
  })
}
