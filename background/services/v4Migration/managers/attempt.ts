import { EKelvraErrorClassNames } from '@shared/errors'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { V4MigrationKind } from '@shared/types/v4Migration'
import type { V4MigrationRun } from '../V4MigrationRun'
import type { V4MigrationManagerBase } from './V4MigrationManagerBase'

/** What fails is named at the end of the run, gives nothing, and the next step follows. */
export async function attempt<Result>(
  {
    manager,
    run,
    kind,
    name,
  }: { manager: V4MigrationManagerBase; run: V4MigrationRun; kind: V4MigrationKind; name: string },
  task: () => Promise<Result>,
): Promise<Result | undefined> {
  try {
    return await task()
  } catch (error) {
    const { stack: _stack, ...reason } = errorHelpers.toPlainErrorObject(error)
    const { key, className, message } = reason
    const payload = message || String(key)
    manager.v4dbHubs.logger.log({ name: `not moved: ${kind}`, type: 'error', payload })
    // Its message is for developers, and tells of records that are missing or make no sense.
    const isDamaged = !key && className === EKelvraErrorClassNames.KelvraLocalError
    run.notMoved.push({
      kind,
      name,
      reason: isDamaged ? { key: ETranslations.v4_migration_left_damaged } : reason,
    })
    return undefined
  }
}
