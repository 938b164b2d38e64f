/*
 * Runs small reads and writes against the real stores through demoWrite, which opens a transaction
 * on the account bucket. The methods show several ways to change records: an updater, direct
 * assignment to a record and an add, plus a write that is meant to roll back. The values are made
 * up on the spot, so the public methods take no arguments.
 */
import { encryptVerifyString } from '@secret/index'
import { WALLET_TYPE_WATCHING } from '@shared/constants/walletTypes'
import { KelvraLocalError } from '@shared/errors'
import { generateUUID } from '@shared/helpers/generateUUID'
import type { DBContext } from '@shared/types/dbContext'
import { txGetContext, txUpdateContext } from '../context/txContext'
import { EIndexedDBBucketNames } from '../records/EIndexedDBBucketNames'
import { LocalDbSignaturesBase } from '../signatures/LocalDbSignaturesBase'
import type { LocalDbTransaction } from '../storage/LocalDatabase'
import { txGetAllRecords, txGetRecordById } from '../storage/readRecords'
import { txAddRecords } from '../storage/writeRecords'
import { txGetWallet, txUpdateWallet } from '../wallets/updateWallets'

/** For developers, to try the transactions of a real database. */
export class LocalDbDemoBase extends LocalDbSignaturesBase {
  async demoGetDbContext() {
    const context = await this.getContext()
    const { records: credentials } = await this.demoWrite((tx) => txGetAllRecords({ tx, name: 'Credential' }))
    return { context, backupUUID: context.backupUUID, credentials }
  }

  async demoDbUpdateUUID() {
    return this.demoWrite(async (tx) => {
      const walletId = WALLET_TYPE_WATCHING
      const name = `hello world: ${this.timeNow()}`
      // Both updates are awaited before the reads below, which then see the new values though the
      // transaction is still open.
      await txUpdateContext({ tx, updater: setBackupUUID(generateUUID()) })
      await txUpdateWallet({ tx, walletId, updater: (wallet) => Object.assign(wallet, { name }) })
      const [context] = txGetContext({ tx })
      const [wallet] = txGetWallet({ tx, walletId })
      return { context, wallet, backupUUID: context.backupUUID, walletName: wallet.name }
    })
  }

  async demoDbUpdateUUIDFixed() {
    return this.demoWrite((tx) => {
      // The second item is the one whose changes are kept, so the assignment needs no updater; the
      // read after it shows '1111'.
      const [, context] = txGetContext({ tx })
      context.backupUUID = '1111'
      return txGetContext({ tx })[0]
    })
  }

  async demoAddRecord1() {
    return this.demoWrite((tx) => {
      const record = { id: generateUUID(), credential: 'demo' }
      txAddRecords({ tx, name: 'Credential', records: [record] })
      return txGetRecordById({ tx, name: 'Credential', id: record.id })[0]
    })
  }

  /** Fails after it has waited and written: nothing may be left of it. */
  async demoTestTransactionAutoCommit(): Promise<void> {
    await this.demoWrite(async (tx) => {
      txGetContext({ tx })
      // A plain IndexedDB transaction commits by itself when it is left without requests during
      // such a wait; the update below must still belong to this one.
      await encryptVerifyString({ password: 'demo password', allowRawPassword: true })
      const now = new Date().toLocaleTimeString()
      await txUpdateContext({ tx, updater: setBackupUUID(`1111: ${now}`) })
      throw new KelvraLocalError('test error')
    })
  }

  private demoWrite<Result>(callback: (tx: LocalDbTransaction) => Result | Promise<Result>): Promise<Result> {
    return this.withTransaction(EIndexedDBBucketNames.account, callback)
  }
}

/**
 * Changes the given context in place and returns it, as the updater type asks.
 */
const setBackupUUID = (backupUUID: string) => (context: DBContext) => Object.assign(context, { backupUUID })
