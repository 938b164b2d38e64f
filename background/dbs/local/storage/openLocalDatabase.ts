import type { ObjectDatabasePort } from '@platform/ports/objectDatabase'
import { buildMainContextRecord } from '../context/buildMainContextRecord'
import { localDbSchemas } from '../records/localDbSchemas'
import { LOCAL_DB_NAME, LOCAL_DB_VERSION } from '../records/localDbVersion'
import { txAddSingletonWallets } from '../wallets/txAddSingletonWallets'
import type { LocalDatabase } from './LocalDatabase'
import { tellOfFullDisk } from './tellOfFullDisk'

/** Fails with `inUse` while another tab has the wallet open; `takeOver` then takes it from that tab. */
export async function openLocalDatabase({
  objectDatabase,
  takeOver,
}: {
  objectDatabase: ObjectDatabasePort
  takeOver: boolean
}): Promise<LocalDatabase> {
  const opened: LocalDatabase = await objectDatabase.open({
    name: LOCAL_DB_NAME,
    version: LOCAL_DB_VERSION,
    stores: localDbSchemas,
    takeOver,
  })
  const db = tellOfFullDisk({ db: opened })
  try {
    const isNew = db.count({ store: 'Wallet' }) === 0
    if (isNew) await fillNewDatabase({ db })
    return db
  } catch (error) {
    // Else the next try would take this one for another tab.
    db.close()
    throw error
  }
}

/** The records that all others count on. */
async function fillNewDatabase({ db }: { db: LocalDatabase }) {
  await db.write((tx) => {
    tx.add({ store: 'Context', record: buildMainContextRecord() })
    txAddSingletonWallets({ tx })
  })
}
