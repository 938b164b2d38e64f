/*
 * Turns JSON text from the drive into manifests and backup files, merges manifests, and makes list
 * entries out of backups. Text that isn't a JSON object doesn't throw: a manifest read from it is
 * empty, and a backup file is null. Manifests are put together by buildManifest, which counts the
 * items anew, so a total that came with the text is not used.
 */
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import type {
  CloudBackupFile,
  CloudBackupManifest,
  CloudBackupManifestItem,
  CloudBackupPayload,
} from '@shared/types/cloudBackup'

const parse = (text: string): Record<string, unknown> | undefined => {
  try {
    const value: unknown = JSON.parse(text)
    return isPlainObject(value) ? value : undefined
  } catch {
    return undefined
  }
}

/** Also one without its time: unlisted, it would lie on the drive and nobody could delete it. */
const hasNumbers = (value: unknown): boolean => {
  const { dataTime, totalWalletsCount, totalAccountsCount } = readFields(value)
  // A missing or null time counts as 0, but a missing count fails, and so does one written as
  // text, such as "3".
  return [dataTime ?? 0, totalWalletsCount, totalAccountsCount].every(Number.isFinite)
}

const isItem = (value: unknown): value is CloudBackupManifestItem => {
  const { recordID, fileName } = readFields(value)
  return typeof recordID === 'string' && typeof fileName === 'string' && hasNumbers(value)
}

export const buildManifest = ({
  items,
  ...others
}: Omit<CloudBackupManifest, 'total'>): CloudBackupManifest => ({ ...others, items, total: items.length })

/** What can't be read is left out: the files themselves tell it again. */
export function readManifest(text: string): CloudBackupManifest {
  const { items, backupPasswordVerify, googleDriveLegacyMetaDataFileId: legacyId } = parse(text) ?? {}
  const { content } = readFields(backupPasswordVerify)
  return buildManifest({
    items: Array.isArray(items) ? items.filter(isItem) : [],
    ...(typeof content === 'string' && { backupPasswordVerify: { content } }),
    ...(typeof legacyId === 'string' && { googleDriveLegacyMetaDataFileId: legacyId }),
  })
}

/** Two phones may each have made one. The newest comes first, and its password counts. */
export function joinManifests(manifests: CloudBackupManifest[]): CloudBackupManifest {
  const items = new Map(manifests.flatMap((manifest) => manifest.items).map((item) => [item.recordID, item]))
  // Where two manifests hold the same recordID, the later one's item stays in the map. The other
  // fields go the opposite way: reversed, the first manifest is assigned last and wins. Times of
  // 5, none and 9 sort to 9, 5, none.
  return buildManifest({
    ...Object.assign({}, ...manifests.toReversed()),
    items: [...items.values()].toSorted((a, b) => (b.dataTime ?? 0) - (a.dataTime ?? 0)),
  })
}

const isBackup = (value: unknown): value is CloudBackupPayload => {
  const { privateDataEncrypted, appVersion = '', publicData } = readFields(value)
  const isReadable = publicData === undefined || hasNumbers(publicData)
  return typeof privateDataEncrypted === 'string' && typeof appVersion === 'string' && isReadable
}

export function readBackupFile(content: string): CloudBackupFile | null {
  const payload = parse(content)
  return isBackup(payload) ? { content, payload } : null
}

/** Nothing of a backup that isn't whole. */
export function describeBackup({
  payload: { publicData, privateDataEncrypted },
  recordID,
  fileName,
}: {
  payload: CloudBackupPayload
  recordID: string
  fileName: string
}): CloudBackupManifestItem | undefined {
  if (!publicData || !privateDataEncrypted) return undefined
  // The wallet details stay out, as the entry ends up in the manifest.
  const { walletDetails: _secret, ...details } = publicData
  return { ...details, recordID, fileName }
}
