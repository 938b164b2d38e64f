import type { ObjectDatabasePort } from '@platform/ports/objectDatabase'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { EIndexedDBBucketNames } from '../records/EIndexedDBBucketNames'
import { storeNameSupportCreatedAt } from '../records/ELocalDBStoreNames'
import type { ELocalDBStoreNames } from '../records/ELocalDBStoreNames'
import { localDbBuckets } from '../records/localDbBuckets'
import { createReadOnlyTransaction } from './createReadOnlyTransaction'
import type { LocalDatabase, LocalDbTransaction } from './LocalDatabase'
import { openLocalDatabase } from './openLocalDatabase'
import {
  failWithoutRecord,
  txGetAllRecords,
  txGetRecordById,
  txGetRecordIds,
  txGetRecordsByIds,
} from './readRecords'
import { txAddRecords, txRemoveRecords, txUpdateRecords } from './writeRecords'

const isArchive = (name: ELocalDBStoreNames) => storeNameSupportCreatedAt.includes(name)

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
    if (isArchive(args.name)) {
      const { records } = await this.getRecordsByIds({ name: args.name, ids: [args.id] })
      return records[0] ?? failWithoutRecord(args)
    }
    const read = (tx: LocalDbTransaction) => txGetRecordById({ ...args, tx })
    const [record] = await this.withTransaction(bucketName, read, { readOnly: true })
    return record
  }

  async getRecordsByIds<Name extends ELocalDBStoreNames>(args: ByName<Name> & { ids: string[] }) {
    const db = await this.ready
    if (!isArchive(args.name)) return { records: txGetRecordsByIds({ ...args, tx: db }).records }
    const found = await db.readArchive({ store: args.name, ids: args.ids })
    const byId = new Map(found.map((record) => [record.id, record]))
    return { records: args.ids.map((id) => byId.get(id) ?? null) }
  }

  /** With both limit and offset, a store that keeps times of creation gives that page, newest first. */
  async getAllRecords<Name extends ELocalDBStoreNames>({
    name,
    limit,
    offset,
  }: ByName<Name> & { limit?: number; offset?: number }) {
    const db = await this.ready
    if (!isArchive(name)) return { records: txGetAllRecords({ name, tx: db }).records }
    const page = limit === undefined || offset === undefined ? undefined : { limit, offset }
    return { records: await db.readArchive({ store: name, page }) }
  }

  async getRecordsCount({ name }: { name: ELocalDBStoreNames }): Promise<{ count: number }> {
    const db = await this.ready
    return { count: isArchive(name) ? await db.countArchive({ store: name }) : db.count({ store: name }) }
  }

  async clearRecords({ name }: { name: ELocalDBStoreNames }): Promise<void> {
    await this.withTransaction(localDbBuckets.getBucketNameByStoreName(name), (tx) =>
      tx.clear({ store: name }),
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
