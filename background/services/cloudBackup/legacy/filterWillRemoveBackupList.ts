import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { LegacyBackupEntry } from '@shared/types/legacyCloudBackup'

const hourMs = getTimeDurationMs({ hour: 1 })
const weekMs = getTimeDurationMs({ day: 7 })

/**
 * Of one phone's backups, those that newer ones stand in for. Manual ones are kept for ever. All times have to be by one
 * clock: a phone whose own ran ahead for once would have all others deleted.
 */
export function filterWillRemoveBackupList(backups: LegacyBackupEntry[], now: number): LegacyBackupEntry[] {
  const automatic = backups.filter(({ isManualBackup }) => !isManualBackup)
  const outdated = automatic.filter(
    (backup) =>
      countMonths(backup.backupTime, now) > 24 ||
      !isNewestWithin({ backup, backups: automatic, countUnits: countMonths }),
  )
  return outdated
    .filter(
      (backup) =>
        countWeeks(backup.backupTime, now) > 4 ||
        !isNewestWithin({ backup, backups: outdated, countUnits: countWeeks }),
    )
    .filter(({ backupTime }) => Math.trunc((now - backupTime) / hourMs) > 24)
}

type CountUnits = (a: number, b: number) => number

/** Among those less than a whole unit away. Of equal ones, the first listed counts as the newest. */
function isNewestWithin({
  backup,
  backups,
  countUnits,
}: {
  backup: LegacyBackupEntry
  backups: LegacyBackupEntry[]
  countUnits: CountUnits
}): boolean {
  const near = backups.filter(({ backupTime }) => countUnits(backupTime, backup.backupTime) === 0)
  return near.reduce((newest, other) => (other.backupTime > newest.backupTime ? other : newest)) === backup
}

const countWeeks: CountUnits = (a, b) => Math.trunc(Math.abs(a - b) / weekMs)

/** Whole ones by the calendar: 31 January is a month before 28 February. */
function countMonths(a: number, b: number): number {
  const [from, to] = [new Date(Math.min(a, b)), new Date(Math.max(a, b))]
  const months = (to.getFullYear() - from.getFullYear()) * 12 + to.getMonth() - from.getMonth()
  const lastDay = new Date(to.getFullYear(), to.getMonth() + 1, 0).getDate()
  const sameDay = new Date(from)
  sameDay.setFullYear(to.getFullYear(), to.getMonth(), Math.min(from.getDate(), lastDay))
  return sameDay > to ? months - 1 : months
}
