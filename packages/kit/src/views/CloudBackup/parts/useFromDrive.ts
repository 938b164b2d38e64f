import type { DependencyList } from 'react'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'

/** A failure is no empty answer: the user would take the backups for gone. */
type Answer<Result> = { result: Result } | { error: unknown }

/** Missing while the drive is asked. */
export function useFromDrive<Result>(
  load: () => Promise<Result>,
  deps: DependencyList,
  /** `revalidateOnFocus` is for lists whose backups are deleted on the page behind them. */
  options: { revalidateOnFocus?: boolean } = {},
) {
  const { result: answer, run } = usePromiseResult(
    async (): Promise<Answer<Result>> => {
      try {
        return { result: await load() }
      } catch (error) {
        return { error }
      }
    },
    deps,
    { undefinedResultIfReRun: true, revalidateOnReconnect: true, ...options },
  )
  return { answer, reload: () => run() }
}
