import { sha256 } from '@noble/hashes/sha2.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { BackupDatabase } from '@background/dbs/local/backup/backupDatabase'
import type { LocalDatabase } from '@background/dbs/local/storage/LocalDatabase'
import { getPasswordMarker } from './accountBucket'

type Databases = { db: LocalDatabase; backup: BackupDatabase }

const digest = (marker = '') => bytesHelpers.bytesToHex(sha256(bytesHelpers.utf8ToBytes(marker)))

const getFormerMarkers = (backup: BackupDatabase) =>
  backup.getAll({ store: 'Backup' })[0]?.formerMarkers ?? []

/** For the next copy. A password that the database has lost again is none of its former ones. */
export function listFormerMarkers({ db, backup }: Databases): string[] {
  const [marker, copied] = [db, backup].map(getPasswordMarker)
  const former = getFormerMarkers(backup)
  if (copied === undefined || copied === marker) return former
  const all = [...former, digest(copied)]
  const own = all.indexOf(digest(marker))
  return own < 0 ? all : all.slice(0, own)
}

/**
 * Whether the database fell back to before its password was changed, and the copy didn't. Times can't tell: after a change
 * that was cut off, the copy is the older one, and opens with a password that others may know.
 */
export const isUnderLaterPassword = ({ db, backup }: Databases): boolean =>
  getFormerMarkers(backup).includes(digest(getPasswordMarker(db)))
