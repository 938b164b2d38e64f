import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vudadCloudSyncPersistAtom } from '@background/states/atoms'
import { localSystemTime } from '@shared/request/localSystemTime'
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import { getChangeTime } from '../items/getChangeTime'

/** The server's time, also offline: by the device's clock alone, an earlier change could beat a later one. */
export async function timeNow(): Promise<number> {
  const { clockOffset } = await vudadCloudSyncPersistAtom.get()
  return getChangeTime({ localTime: Date.now(), clockOffset })
}

/** The answer was written at some moment since the question. What is known already may be more exact. */
async function followClock({ serverTime, askedAt }: { serverTime: number; askedAt: number }): Promise<void> {
  const least = serverTime - Date.now()
  const most = serverTime - askedAt
  await vudadCloudSyncPersistAtom.set((sync) => ({
    ...sync,
    clockOffset: Math.max(least, Math.min(sync.clockOffset ?? 0, most)),
  }))
}

/** Of the last reply. It tells whole seconds, and what was changed within this one isn't in the future. */
const getHeaderTime = (): number | undefined =>
  localSystemTime.lastServerTime && localSystemTime.lastServerTime + 999

export async function followServerTime({
  backgroundApi: { localDb },
  serverTime = getHeaderTime(),
  askedAt,
  items,
}: {
  backgroundApi: BackgroundApi
  serverTime?: number
  /** By the device's clock. */
  askedAt: number
  /** What the server was asked about. */
  items: DBCloudSyncItem[]
}): Promise<void> {
  if (serverTime === undefined || !localSystemTime.isTimeValid({ time: serverTime })) return
  await followClock({ serverTime, askedAt })
  // Dated into the future by a wrong clock, they would beat every later change.
  const ids = items.filter(({ dataTime = 0 }) => dataTime > serverTime).map(({ id }) => id)
  if (ids.length === 0) return
  await localDb.updateSyncItem({
    ids,
    updater: (item) => Object.assign(item, { dataTime: Math.min(item.dataTime ?? 0, serverTime) }),
  })
}
