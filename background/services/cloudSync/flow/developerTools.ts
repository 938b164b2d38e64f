/*
 * Lists the sync items of the local database or of the server in one readable shape, sorted by id,
 * and overwrites chosen fields on all stored items at once. Server items are first opened with a
 * seal or, failing that, reshaped like local ones, so both lists end in the same step. The
 * overwriting functions write to the local database and start no sync themselves.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import { readFields } from '@shared/helpers/readFields'
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import type { ServerSyncItem } from '@shared/types/serverSyncItem'
import { parseStoredJson } from '../../../dbs/local/storage/parseStoredJson'
import { createItemSeal, getLockStaticSyncCredential } from '../seal/createItemSeal'
import type { SyncKeys } from './createSyncKeys'

type Background = { backgroundApi: BackgroundApi }

/** Of the server's items, some may have types that only newer versions know. */
type AnyItem = Omit<DBCloudSyncItem, 'dataType'> & { dataType: string }

/** An item as developers read it. */
export type ReadableSyncItem = AnyItem & { rawDataJson?: { dataType?: unknown; payload?: unknown } }

const makeReadable = (items: AnyItem[]): ReadableSyncItem[] =>
  items
    .map((item) => {
      const content = parseStoredJson<unknown>(item.rawData)
      // An item whose content parses to undefined stays in the list, just without rawDataJson.
      return content === undefined ? item : { ...item, rawDataJson: readFields(content) }
    })
    .toSorted((a, b) => a.id.localeCompare(b.id))

export const decryptAllLocalSyncItems = async ({ backgroundApi }: Background): Promise<ReadableSyncItem[]> =>
  makeReadable((await backgroundApi.localDb.getAllSyncItems()).syncItems)

/** What can't be opened is shown as the server has it. */
export async function decryptAllServerSyncItems({
  backgroundApi: { serviceVudadCloudSync },
  keys,
  includeDeleted,
}: Background & { keys: SyncKeys | undefined; includeDeleted?: boolean }): Promise<ReadableSyncItem[]> {
  const { serverData } = await serviceVudadCloudSync.apiDownloadItems({ includeDeleted })
  // The lock is read with a seal of its own, made from a credential derived from the member's. It
  // is built once, before the loop, for all items.
  const lockSeal = keys && (await createItemSeal(getLockStaticSyncCredential(keys.credential)))
  const items = serverData.map(async (item) => {
    const seal = item.dataType === EVudadCloudSyncDataType.Lock ? lockSeal : keys?.seal
    // Without keys both seals are undefined, so the optional call is skipped and each item takes
    // the closed form.
    return (await seal?.readServerItem(item)) ?? toClosedItem(item)
  })
  return makeReadable(await Promise.all(items))
}

const toClosedItem = ({ key: id, dataTimestamp: dataTime, ...item }: ServerSyncItem): AnyItem => ({
  ...item,
  id,
  dataTime,
  rawKey: '',
  localSceneUpdated: false,
  serverUploaded: true,
})

async function changeAllItems({ localDb }: BackgroundApi, fields: Partial<DBCloudSyncItem>): Promise<void> {
  const { syncItems } = await localDb.getAllSyncItems()
  // Only the given fields are replaced, in place on each record; the others keep their values.
  await localDb.updateSyncItem({
    ids: syncItems.map(({ id }) => id),
    updater: (item) => Object.assign(item, fields),
  })
}

export const demoClearSyncItemPwdHash = ({ backgroundApi }: Background): Promise<void> =>
  changeAllItems(backgroundApi, { pwdHash: '' })

/**
 * The text is valid JSON, so the list shows content made from the number 999999. Resetting
 * localSceneUpdated makes syncToSceneByAllPendingItems pick the items up again.
 */
export const demoTamperingLocalSyncItemData = ({ backgroundApi }: Background): Promise<void> =>
  changeAllItems(backgroundApi, { rawData: '999999', localSceneUpdated: false })

export const demoTamperingLocalSyncItemDataTime = ({ backgroundApi }: Background): Promise<void> =>
  changeAllItems(backgroundApi, { dataTime: 2_000_000_000_000 })
