/*
 * Reads devices from the store and runs each through refillDeviceInfo, so callers get a
 * RefilledDevice with its featuresInfo instead of the bare record. Nothing is written.
 */
import type { RefilledDevice } from '@shared/types/refilledRecords'
import type { LocalDbReader } from '../storage/LocalDatabase'
import { getLiveRecord } from '../storage/readRecords'
import { refillDeviceInfo } from './refillDeviceInfo'

export const getAllDevices = ({ db }: { db: LocalDbReader }): RefilledDevice[] =>
  db.getAll({ store: 'Device' }).map(refillDeviceInfo)

/** Fails when there is no such device. */
export const getDevice = ({ db, id }: { db: LocalDbReader; id: string }): RefilledDevice =>
  refillDeviceInfo(getLiveRecord({ tx: db, name: 'Device', id }))
