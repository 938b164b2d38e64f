import type { LocalDbTransaction } from '../storage/LocalDatabase'
import type { RecordSyncManager } from './RecordSyncManager'
import type { NamedSyncPayload, NamedSyncTarget } from './SyncTarget'

/** A record that is about to be added. */
type SyncedCreation = {
  target: NamedSyncTarget
  /** Nobody chose its name yet. */
  hasDefaultName: boolean
  /** Gives the record back what was synced of it when it existed before, here or on another device. */
  takeOver: (payload: NamedSyncPayload) => void
}

/** Adds records together with their sync items. */
export async function txCreateSynced<Result>({
  tx,
  manager,
  creations,
  skipServerSyncFlow,
  write,
}: {
  tx: LocalDbTransaction
  manager: Pick<
    RecordSyncManager<unknown, unknown>,
    'buildExistingSyncItemsInfo' | 'txWithSyncFlowOfDBRecordCreating'
  >
  creations: SyncedCreation[]
  skipServerSyncFlow?: boolean
  write: () => Promise<Result>
}): Promise<Result> {
  const byId = new Map(creations.map((creation) => [creation.target.targetId, creation]))
  const { existingSyncItems, newSyncItems } = await manager.buildExistingSyncItemsInfo({
    tx,
    targets: creations.map(({ target }) => target),
    useCreateGenesisTime: ({ target }) => byId.get(target.targetId)?.hasDefaultName ?? false,
    onExistingSyncItemsInfo: (info) => {
      for (const [targetId, { syncPayload }] of Object.entries(info)) {
        byId.get(targetId)?.takeOver(syncPayload)
      }
    },
  })
  return manager.txWithSyncFlowOfDBRecordCreating({
    tx,
    existingSyncItems,
    newSyncItems,
    skipServerSyncFlow,
    runDbTxFn: write,
  })
}
