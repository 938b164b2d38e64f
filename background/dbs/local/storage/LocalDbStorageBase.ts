import type { ObjectDatabasePort } from '@platform/ports/objectDatabase'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { EIndexedDBBucketNames } from '../records/EIndexedDBBucketNames'
import type { ELocalDBStoreNames } from '../records/ELocalDBStoreNames'
import { localDbBuckets } from '../records/localDbBuckets'
import { createReadOnlyTransaction } from './createReadOnlyTransaction'
import type { LocalDatabase, LocalDbTransaction } from './LocalDatabase'
import { openLocalDatabase } from './openLocalDatabase'
import { txGetAllRecords, txGetRecordById, txGetRecordIds, txGetRecordsByIds } from './readRecords'
import { txAddRecords, txRemoveRecords, txUpdateRecords } from './writeRecords'

type ByName<Name extends ELocalDBStoreNames> = { name: Name }

/** Opening, transactions, and the operations that work on every store. */
export class LocalDbStorageBase {
  protected readonly objectDatabase: ObjectDatabasePort
  private opening?: Promise<LocalDatabase>
  private owner?: BackgroundApi

  constructor({ objectDatabase }: { objectDatabase: ObjectDatabasePort }) {
    this.objectDatabase = objectDatabase
  }

  /** Opened when first asked for. Rejects with the code `inUse` while another tab has the wallet open. */
  get ready(): Promise<LocalDatabase> {
    return this.opening ?? this.open({ takeOver: false })
  }

  /** Takes the wallet's data from another tab, which can't write any more then. */
  async takeOver(): Promise<void> {
    await this.open({ takeOver: true })
  }

  setBackgroundApi(backgroundApi: BackgroundApi): void {
    this.owner = backgroundApi
  }

  protected get backgroundApi(): BackgroundApi {
    return checkIsDefined(this.owner, 'The local database has no background yet')
  }

  /**
   * What the callback writes is stored as a whole, or not at all when it throws. Writing transactions run one after
   * another, whatever their bucket: a callback must not wait for another one.
   */
  async withTransaction<Result>(
    _bucketName: EIndexedDBBucketNames,
    callback: (tx: LocalDbTransaction) => Result | Promise<Result>,
    { readOnly = false }: { readOnly?: boolean } = {},
  ): Promise<Result> {
    const db = await this.ready
    return readOnly ? callback(createReadOnlyTransaction({ db })) : db.write(callback)
  }

  async getRecordById<Name extends ELocalDBStoreNames>(args: ByName<Name> & { id: string }) {
    const bucketName = localDbBuckets.getBucketNameByStoreName(args.name)
    const read = (tx: LocalDbTransaction) => txGetRecordById({ ...args, tx })
    const [record] = await this.withTransaction(bucketName, read, { readOnly: true })
    return record
  }

  async getRecordsByIds<Name extends ELocalDBStoreNames>(args: ByName<Name> & { ids: string[] }) {
    const { records } = txGetRecordsByIds({ ...args, tx: await this.ready })
    return { records }
  }

  async getAllRecords<Name extends ELocalDBStoreNames>(
    args: ByName<Name> & { limit?: number; offset?: number },
  ) {
    const { records } = txGetAllRecords({ ...args, tx: await this.ready })
    return { records }
  }

  async getRecordsCount({ name }: { name: ELocalDBStoreNames }): Promise<{ count: number }> {
    const db = await this.ready
    return { count: db.count({ store: name }) }
  }

  async clearRecords({ name }: { name: ELocalDBStoreNames }): Promise<void> {
    await this.withTransaction(localDbBuckets.getBucketNameByStoreName(name), (tx) =>
      txRemoveRecords({ tx, name, ids: txGetRecordIds({ tx, name }) }),
    )
  }

  txGetRecordById = txGetRecordById
  txGetRecordsByIds = txGetRecordsByIds
  txGetAllRecords = txGetAllRecords
  txGetRecordIds = txGetRecordIds
  txAddRecords = txAddRecords
  txUpdateRecords = txUpdateRecords
  txRemoveRecords = txRemoveRecords

  private open({ takeOver }: { takeOver: boolean }): Promise<LocalDatabase> {
    const opening = openLocalDatabase({ objectDatabase: this.objectDatabase, takeOver })
    this.opening = opening
    // After a failure the next call tries anew.
    opening.catch(() => {
      if (this.opening === opening) this.opening = undefined
    })
    return opening
  }
}
