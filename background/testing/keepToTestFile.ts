import { expect } from 'vitest'
import type { BackgroundApi } from '@background/api/BackgroundApi'

/** Test files of one process share settings and the way out. What an app does later by itself must not reach the next one. */
export function keepToTestFile({ serviceCloudBackup, simpleDb: { localHistory } }: BackgroundApi): void {
  // It comes a second after a change, and would turn backups off.
  Object.assign(serviceCloudBackup, { requestAutoBackup: () => undefined })
  // Waiting payments are sent again, and would arrive on another test's chain.
  const { testPath } = expect.getState()
  const getMarkedRows = localHistory.getMarkedRows.bind(localHistory)
  localHistory.getMarkedRows = async () =>
    expect.getState().testPath === testPath ? getMarkedRows() : new Map()
}
