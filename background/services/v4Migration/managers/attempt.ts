import { errorHelpers } from '@shared/errors/errorHelpers'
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
    const reason = errorHelpers.toPlainErrorObject(error).message || undefined
    manager.v4dbHubs.logger.log({ name: `not moved: ${kind}`, type: 'error', payload: reason ?? '' })
    run.notMoved.push({ kind, name, reason })
    return undefined
  }
}
