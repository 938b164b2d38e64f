/*
 * Passes orphaned accounts on for removal and keeps the time of the last run in the simple
 * database, which holds back further runs for a day.
 */
import { checkIsRecent } from '@shared/helpers/checkIsRecent'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ServiceBase } from '../../api/ServiceBase'
import { removeOrphanedAccounts } from './removeOrphanedAccounts'
import type { OrphanedAccounts } from './removeOrphanedAccounts'

export class ServiceAppCleanup extends ServiceBase {
  /** Removes what accounts leave behind, at most once a day. */
  async cleanup(orphans: OrphanedAccounts): Promise<void> {
    // Comes before the time check, so a call with nothing to remove doesn't use up the day's run.
    if (orphans.accountsRemoved.length + orphans.indexedAccountsRemoved.length === 0) return
    const { appCleanup } = this.backgroundApi.simpleDb
    const { lastCleanupTime } = (await appCleanup.getRawData()) ?? {}
    if (checkIsRecent(lastCleanupTime, getTimeDurationMs({ day: 1 }))) return
    await removeOrphanedAccounts({ ...orphans, backgroundApi: this.backgroundApi })
    // Written after the removal: if that throws, the time stays as it was and the next call may
    // try again.
    await appCleanup.setRawData((current) => ({ ...current, lastCleanupTime: Date.now() }))
  }
}
