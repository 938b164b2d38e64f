/*
 * Turns the untyped fields of a sync call into the request types that the sync store takes, and
 * throws a `TypeError` at the first list, count, key or lock that doesn't fit. It checks shape
 * only: whether a password hash is the right one is decided later, against the member.
 */
import type { ServerSyncItem } from '@shared/types/serverSyncItem'
import type { SyncCheck, SyncDownload, SyncUpload } from '@shared/types/syncRequests'
import { readFields, readText } from '../../readFields'

type Fields = Record<string, unknown>

const readList = <Item>(fields: Fields, name: string, readItem: (value: unknown) => Item): Item[] => {
  const value = fields[name]
  if (!Array.isArray(value)) throw new TypeError(`${name} must be a list`)
  return value.map(readItem)
}

/**
 * A missing field and `null` both become `undefined`, which leaves a version undated or a download
 * without a limit. 0 passes; -1, 1.5 and "3" throw.
 */
const readCount = (fields: Fields, name: string): number | undefined => {
  const value = fields[name] ?? undefined
  if (value === undefined || (typeof value === 'number' && Number.isSafeInteger(value) && value >= 0))
    return value
  throw new TypeError(`${name} must be a whole number`)
}

const readVersion = (value: unknown): SyncCheck['localData'][number] => {
  const fields = readFields(value)
  const key = readText(fields, 'key')
  // The store takes no longer ones.
  if (!key || key.length > 200) throw new TypeError('key must have 1 to 200 characters')
  return { key, dataType: readText(fields, 'dataType'), dataTimestamp: readCount(fields, 'dataTimestamp') }
}

/**
 * An item is a version with its content, so the limits on the key hold for uploads as for checks.
 */
const readItem = (value: unknown): ServerSyncItem => {
  const fields = readFields(value)
  return {
    ...readVersion(fields),
    data: readText(fields, 'data'),
    isDeleted: fields.isDeleted === true,
    pwdHash: readText(fields, 'pwdHash'),
  }
}

export const readSyncCheck = (fields: Fields): SyncCheck => ({
  localData: readList(fields, 'localData', readVersion),
  nonce: 0,
  pwdHash: readText(fields, 'pwdHash'),
  onlyCheckLocalDataType: readList(fields, 'onlyCheckLocalDataType', String),
})

/**
 * Only a literal `true` counts for the flag, so a text such as "true" leaves deleted items out.
 */
export const readSyncDownload = (fields: Fields): SyncDownload => ({
  includeDeleted: fields.includeDeleted === true,
  start: readCount(fields, 'start'),
  limit: readCount(fields, 'limit'),
  pwdHash: readText(fields, 'pwdHash'),
})

export const readSyncUpload = (fields: Fields): SyncUpload => {
  const changes = { localData: readList(fields, 'localData', readItem), pwdHash: readText(fields, 'pwdHash') }
  // For an ordinary upload `lock` and `expectedPwdHash` are not even read, so they can't make it
  // fail.
  if (fields.isFlush !== true) return { ...changes, isFlush: false }
  const lock = fields.lock ? readItem(fields.lock) : undefined
  // Without it nobody could ever prove the new master password.
  if (changes.pwdHash && lock?.dataType !== 'Lock') throw new TypeError('lock must be the lock')
  return { ...changes, isFlush: true, lock, expectedPwdHash: readText(fields, 'expectedPwdHash') }
}
