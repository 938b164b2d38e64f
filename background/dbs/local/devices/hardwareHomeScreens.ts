/*
 * Stores pictures per device and reads them back. The id joins device and name, so the same name
 * may occur on different devices but only once on each. Reading gives shallow copies, so changing
 * a result leaves the stored record alone.
 */
import { SEPERATOR } from '@shared/constants/idSeparator'
import type { DBHardwareHomeScreen } from '@shared/types/dbHardwareHomeScreen'
import type { LocalDatabase } from '../storage/LocalDatabase'
import { txAddRecords } from '../storage/writeRecords'

/** Newest first. */
export const getHardwareHomeScreen = ({
  db,
  deviceId,
}: {
  db: LocalDatabase
  deviceId: string
}): DBHardwareHomeScreen[] =>
  db
    .getAll({ store: 'HardwareHomeScreen' })
    .filter((homeScreen) => homeScreen.deviceId === deviceId)
    .toSorted((a, b) => b.createdAt - a.createdAt)
    .map((homeScreen) => ({ ...homeScreen }))

/** A second picture of the same name fails. */
export async function addHardwareHomeScreen({
  db,
  homeScreen,
}: {
  db: LocalDatabase
  homeScreen: Pick<DBHardwareHomeScreen, 'deviceId' | 'name' | 'imgBase64'>
}): Promise<{ id: string }> {
  // Device 'ab' with the name 'one' gives 'ab--one'.
  const id = homeScreen.deviceId + SEPERATOR + homeScreen.name
  const record = { ...homeScreen, id, createdAt: Date.now() }
  await db.write((tx) => txAddRecords({ tx, name: 'HardwareHomeScreen', records: [record] }))
  return { id }
}
