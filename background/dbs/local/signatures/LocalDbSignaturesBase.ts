import type { DBConnectedSite, DBSignedMessage, DBSignedTransaction } from '@shared/types/dbSignatureRecords'
import { LocalDbAccountsBase } from '../accounts/LocalDbAccountsBase'
import { addNumberedRecord } from './addNumberedRecord'

/** What the user signed and which sites were connected. */
export class LocalDbSignaturesBase extends LocalDbAccountsBase {
  async addSignedMessage(record: Omit<DBSignedMessage, 'id' | 'createdAt'>): Promise<void> {
    await addNumberedRecord({ db: await this.ready, name: 'SignedMessage', record })
  }

  async addSignedTransaction({
    data,
    ...fields
  }: Omit<DBSignedTransaction, 'id' | 'createdAt' | 'dataStringify'> & { data: unknown }): Promise<void> {
    const record = { ...fields, dataStringify: JSON.stringify(data) }
    await addNumberedRecord({ db: await this.ready, name: 'SignedTransaction', record })
  }

  async addConnectedSite(record: Omit<DBConnectedSite, 'id' | 'createdAt'>): Promise<void> {
    await addNumberedRecord({ db: await this.ready, name: 'ConnectedSite', record })
  }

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
