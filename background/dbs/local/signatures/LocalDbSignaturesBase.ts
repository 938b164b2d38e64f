/*
 * Extends the database class with the history of signatures and connected sites: adding, searching
 * and clearing in three stores. Adding goes through addNumberedRecords, which sets the id and time
 * that the argument types leave out. Adding and searching wait for ready, so the first of them may
 * be what opens the database.
 */
import type { DBConnectedSite, DBSignedMessage, DBSignedTransaction } from '@shared/types/dbSignatureRecords'
import { LocalDbAccountsBase } from '../accounts/LocalDbAccountsBase'
import type { LocalDbRecords } from '../records/LocalDbRecords'
import { addNumberedRecords } from './addNumberedRecords'

export type SignatureStoreName = 'SignedMessage' | 'SignedTransaction' | 'ConnectedSite'

/** What the user signed and which sites were connected. */
export class LocalDbSignaturesBase extends LocalDbAccountsBase {
  async addSignedMessage(record: Omit<DBSignedMessage, 'id' | 'createdAt'>): Promise<void> {
    await addNumberedRecords({ db: await this.ready, name: 'SignedMessage', records: [record] })
  }

  async addSignedTransaction({
    data,
    ...fields
  }: Omit<DBSignedTransaction, 'id' | 'createdAt' | 'dataStringify'> & { data: unknown }): Promise<void> {
    // The store has a text field for the data, so an object with "to" set to "0xcd" is kept as
    // {"to":"0xcd"}.
    const record = { ...fields, dataStringify: JSON.stringify(data) }
    await addNumberedRecords({ db: await this.ready, name: 'SignedTransaction', records: [record] })
  }

  async addConnectedSite(record: Omit<DBConnectedSite, 'id' | 'createdAt'>): Promise<void> {
    await this.addConnectedSites([record])
  }

  /**
   * The whole list goes into one transaction: either all sites are stored or none.
   */
  async addConnectedSites(records: Omit<DBConnectedSite, 'id' | 'createdAt'>[]): Promise<void> {
    await addNumberedRecords({ db: await this.ready, name: 'ConnectedSite', records })
  }

  /** Newest first. */
  async findSignatureRecords<Name extends SignatureStoreName>({
    name,
    isWanted,
  }: {
    name: Name
    isWanted: (record: LocalDbRecords[Name]) => boolean
  }): Promise<LocalDbRecords[Name][]> {
    const db = await this.ready
    const found = await db.readArchive({ store: name, isWanted })
    // The sort is stable, so records with the same time stay in reversed order: found as 1, 2,
    // they come out as 2, 1.
    return found.reverse().sort((a, b) => b.createdAt - a.createdAt)
  }

  /**
   * Leaves the counter in the context alone, so later messages don't reuse the ids of cleared
   * ones.
   */
  async removeAllSignedMessage(): Promise<void> {
    await this.clearRecords({ name: 'SignedMessage' })
  }

  async removeAllSignedTransaction(): Promise<void> {
    await this.clearRecords({ name: 'SignedTransaction' })
  }

  async removeAllConnectedSite(): Promise<void> {
    await this.clearRecords({ name: 'ConnectedSite' })
  }
}
