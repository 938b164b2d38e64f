import type { BackgroundApi } from '@background/api/BackgroundApi'
import { rankTime } from '@background/dbs/local/syncItems/updateCloudSyncPoolItemFn'
import { EVudadCloudSyncDataType as Type } from '@shared/enums/cloudSyncDataType'
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import type { ServerSyncItem } from '@shared/types/serverSyncItem'
import { getChangeTime } from '../items/getChangeTime'
import { syncTypes } from '../items/syncTypes'
import { mapInParts } from '../mapInParts'
import { askForLock, checkLock } from './checkLock'
import type { SyncKeys } from './createSyncKeys'
import { followServerTime } from './serverTime'

type Exchange = { backgroundApi: BackgroundApi; keys: SyncKeys }

/** By chance, so that each has its turn soon, and a phone with thousands of them doesn't load them all at once. */
const provenAtOnce = 50

/** A device may lack wallets that others have, so it hears of its own alone. Lists are the same everywhere. */
const ownTypes = [Type.Lock, Type.Wallet, Type.Account, Type.IndexedAccount]

/** Tells the server which versions are here. Afterwards both sides have the later one of each. */
export async function exchangeItems({
  localItems,
  isFullDBChecking,
  ...exchange
}: Exchange & {
  localItems: DBCloudSyncItem[]
  /** All items are given: the server also sends what is missing among them. */
  isFullDBChecking: boolean
}): Promise<void> {
  const { backgroundApi, keys } = exchange
  const byKey = new Map(
    await mapInParts(localItems, async (item) => [await keys.seal.getServerKey(item), item] as const),
  )
  const lock = await askForLock()
  const proven = isFullDBChecking ? chooseToProve(byKey) : new Set<string>()
  const askedAt = Date.now()
  const reply = await backgroundApi.serviceVudad.callAsMember('checkVudadSync', {
    localData: [
      lock,
      ...[...byKey].map(([key, { dataType, dataTime }]) => ({
        key,
        dataType,
        dataTimestamp: proven.has(key) ? 0 : dataTime,
      })),
    ],
    nonce: 0,
    pwdHash: keys.credential.masterPasswordUUID,
    onlyCheckLocalDataType: isFullDBChecking ? ownTypes : Object.values(Type),
  })
  await checkLock({ keys, lockKey: lock.key, reply })
  // Of these the server doesn't compare the dates.
  const leadOf = ({ key, dataTimestamp = 0 }: ServerSyncItem) =>
    proven.has(key) ? (byKey.get(key)?.dataTime ?? 0) - dataTimestamp : -1
  const obsoleted = [
    ...reply.obsoleted,
    ...reply.updated.flatMap((serverItem) => (leadOf(serverItem) > 0 ? serverItem.key : [])),
  ]
  const findItems = (serverKeys: string[]) => serverKeys.flatMap((key) => byKey.get(key) ?? [])
  await followServerTime({ backgroundApi, serverTime: reply.serverTime, askedAt, items: localItems })
  await sendItems({ ...exchange, ids: findItems(obsoleted).map(({ id }) => id) })
  // What went out with a new master password was never noted, and its deletion would stay here.
  const lacking = new Set(obsoleted)
  const unnoted = [...byKey].flatMap(([key, item]) => (lacking.has(key) || item.serverUploaded ? [] : item))
  await updateUnlessChanged({ backgroundApi, items: unnoted, fields: { serverUploaded: true } })
  const updated = reply.updated.filter((serverItem) => leadOf(serverItem) <= 0)
  const overwritten = await findOverwritten({ keys, byKey, serverItems: updated })
  const others = updated.filter((serverItem) => !overwritten.has(serverItem) && leadOf(serverItem) < 0)
  await takeOverItems({ ...exchange, serverItems: [...reply.diff, ...others] })
  await sendAgain({ ...exchange, overwritten })
  await takeOverDeletions({ backgroundApi, items: findItems(reply.deleted) })
}

/**
 * Whoever has the login alone can write rubbish under an item's own date, and new devices would never get it. Dates don't
 * show that: the server sends what it has of these, whatever theirs.
 */
function chooseToProve(byKey: ReadonlyMap<string, DBCloudSyncItem>): ReadonlySet<string> {
  const dated = [...byKey].flatMap(([key, { dataTime }]) => (dataTime === undefined ? [] : key))
  const start = Math.floor(Math.random() * dated.length)
  return new Set([...dated.slice(start), ...dated.slice(0, start)].slice(0, provenAtOnce))
}

/** Sends items as they are now. */
export async function sendItems({ ids, ...exchange }: Exchange & { ids: string[] }): Promise<void> {
  const { backgroundApi, keys } = exchange
  const { records } = await backgroundApi.localDb.getRecordsByIds({ name: 'CloudSyncItem', ids })
  const items = records.filter((item) => item !== null)
  const localData = await sealItems({ backgroundApi, keys, items })
  if (localData.length === 0) return
  const pwdHash = keys.credential.masterPasswordUUID
  const upload = { localData, pwdHash, isFlush: false } as const
  await backgroundApi.serviceVudad.callAsMember('uploadVudadSync', upload)
  await updateUnlessChanged({ backgroundApi, items, fields: { serverUploaded: true } })
}

/** Leaves out what has no content to be read by other devices. */
export async function sealItems({
  backgroundApi: { serviceVudadCloudSync },
  keys: { seal },
  items,
}: Exchange & { items: DBCloudSyncItem[] }): Promise<ServerSyncItem[]> {
  const { addressBook } = serviceVudadCloudSync.syncManagers
  const isRecipient = ({ dataType }: DBCloudSyncItem) => dataType === Type.AddressBook
  const others = items.filter((item) => !isRecipient(item))
  const toSend = [...others, ...(await addressBook.readFromBook(items.filter(isRecipient)))]
  const sealed = await mapInParts(toSend, async (item) => seal.writeServerItem(await seal.sealItem(item)))
  return sealed.filter((item) => item !== undefined)
}

type Overwritten = ReadonlyMap<ServerSyncItem, DBCloudSyncItem>

/** What whoever has the login alone wrote over, and what another device sent again in an older version. */
async function findOverwritten({
  keys: { seal },
  byKey,
  serverItems,
}: Pick<Exchange, 'keys'> & {
  byKey: ReadonlyMap<string, DBCloudSyncItem>
  serverItems: ServerSyncItem[]
}): Promise<Overwritten> {
  const found = await mapInParts(serverItems, async (serverItem) => {
    const own = byKey.get(serverItem.key)
    if (!own) return undefined
    const item = await seal.readServerItem(serverItem)
    const isOverwritten = item
      ? rankTime(item) < rankTime(own)
      : await seal.checkIsForged({ serverItem, own })
    return isOverwritten ? ([serverItem, own] as const) : undefined
  })
  return new Map(found.filter((entry) => entry !== undefined))
}

/**
 * Later devices would lack it. The server takes only what is dated later, but a phone that was off for long may have a
 * former address: all others go by the time of the change.
 */
async function sendAgain({
  overwritten,
  ...exchange
}: Exchange & { overwritten: Overwritten }): Promise<void> {
  if (overwritten.size === 0) return
  const { localDb, serviceVudadCloudSync } = exchange.backgroundApi
  const localTime = await serviceVudadCloudSync.timeNow()
  const replacedTimes = new Map([...overwritten].map(([{ dataTimestamp }, { id }]) => [id, dataTimestamp]))
  const ids = [...replacedTimes.keys()]
  await localDb.updateSyncItem({
    ids,
    updater: (item) =>
      Object.assign(item, {
        changedAt: item.changedAt ?? item.dataTime ?? 0,
        dataTime: getChangeTime({ localTime, replacedTime: replacedTimes.get(item.id) }),
      }),
  })
  await sendItems({ ...exchange, ids })
}

/** What this version of the app can't read stays at the server as it is. */
async function takeOverItems({
  backgroundApi: { localDb, serviceVudadCloudSync },
  keys: { seal },
  serverItems,
}: Exchange & { serverItems: ServerSyncItem[] }): Promise<void> {
  const opened = await mapInParts(serverItems, seal.readServerItem)
  const items = opened
    .filter((item) => item !== undefined)
    .map((item) => ({ ...item, data: undefined, pwdHash: '', serverUploaded: true }))
  serviceVudadCloudSync.syncManagers.addressBook.trust(items)
  await localDb.addAndUpdateSyncItems({ items, skipUploadToServer: true })
}

/** What was deleted before this device joined. Else whoever has the login alone could send it again, as if it were new. */
export async function takeOverOldDeletions({ backgroundApi, keys }: Exchange): Promise<void> {
  const { serverData } = await backgroundApi.serviceVudadCloudSync.apiDownloadItems({ includeDeleted: true })
  const serverItems = serverData.filter(({ isDeleted }) => isDeleted)
  await takeOverItems({ backgroundApi, keys, serverItems })
}

/** Nobody proves a deletion: it takes entries off lists, but never a wallet, an account or its name. */
const takeOverDeletions = ({
  backgroundApi,
  items,
}: {
  backgroundApi: BackgroundApi
  items: DBCloudSyncItem[]
}) =>
  updateUnlessChanged({
    backgroundApi,
    items: items.filter(({ dataType }) => syncTypes[dataType].isListEntry),
    fields: { isDeleted: true, localSceneUpdated: false, serverUploaded: false },
  })

/** What was changed while the server was asked is newer than its answer. */
async function updateUnlessChanged({
  backgroundApi: { localDb },
  items,
  fields,
}: {
  backgroundApi: BackgroundApi
  items: DBCloudSyncItem[]
  fields: Partial<DBCloudSyncItem>
}): Promise<void> {
  const asked = new Map(items.map(({ id, dataTime }) => [id, dataTime]))
  await localDb.updateSyncItem({
    ids: [...asked.keys()],
    updater: (item) => (item.dataTime === asked.get(item.id) ? Object.assign(item, fields) : item),
  })
}
