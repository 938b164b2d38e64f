import { wait } from '@shared/helpers/timingHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { LocalDatabase } from '../storage/LocalDatabase'
import { getLiveRecord } from '../storage/readRecords'
import { txAddRecords } from '../storage/writeRecords'
import type { AddressOwner } from './addressIndex'

const BATCH_DELAY_MS = 100

/** Lists of accounts come one by one; their addresses go into the index in few transactions. */
export class AddressOwnerQueue {
  private waiting: AddressOwner[] = []
  private writing?: Promise<void>

  /** Resolves once they are stored. */
  async save({ db, owners }: { db: LocalDatabase; owners: AddressOwner[] }): Promise<void> {
    const unknown = owners.filter(
      ({ addressId, walletId, ownerId }) =>
        db.get({ store: 'Address', id: addressId })?.wallets[walletId] !== ownerId,
    )
    if (unknown.length === 0) return
    this.waiting.push(...unknown)
    this.writing ??= this.writeAll({ db })
    await this.writing
  }

  private async writeAll({ db }: { db: LocalDatabase }): Promise<void> {
    try {
      while (this.waiting.length > 0) {
        await wait(BATCH_DELAY_MS)
        const taken = this.waiting
        this.waiting = []
        await db.write((tx) => {
          // A wallet that was removed meanwhile, also while this write waited, leaves no addresses.
          const batch = taken.filter(({ walletId }) => tx.get({ store: 'Wallet', id: walletId }))
          const records = batch.map(({ addressId }) => ({ id: addressId }))
          txAddRecords({ tx, name: 'Address', records, skipIfExists: true })
          for (const { addressId: id, walletId, ownerId } of batch) {
            getLiveRecord({ tx, name: 'Address', id }).wallets[walletId] = ownerId
          }
        })
      }
    } catch (error) {
      // Nobody waits for it, and the accounts come again.
      defaultLogger.app.error.log(`The index of addresses can't be written: ${String(error)}`)
    } finally {
      this.writing = undefined
    }
  }
}
