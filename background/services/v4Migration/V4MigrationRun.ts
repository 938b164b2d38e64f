import type { ErrorProps } from '@shared/errors/ErrorProps'
import { ETranslations } from '@shared/locale/ETranslations'
import type { V4NotMoved } from '@shared/types/v4Migration'

/** What one run hands to each step. */
export type V4MigrationRun = {
  /** What an earlier run has moved is left as it is. */
  isResumeMode: boolean
  notMoved: V4NotMoved[]
  /** Moved or not, for the progress. */
  onAccountDone: () => void
}

export const describeUnreadable = (count: number): ErrorProps => ({
  key: ETranslations.v4_migration_left_unreadable,
  info: { count },
})
