/*
 * Wraps a polled request so that its last good answer outlives later failures. A reply is either
 * an object around what was given or 'failed', and only the first kind moves into state.
 */
import { useState, type DependencyList } from 'react'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'

/** Asks again and again. A failure leaves what was there. */
export function usePolledAnswer<Answer>(
  ask: () => Promise<Answer>,
  deps: DependencyList,
  { pollingInterval = 5000 } = {},
) {
  const [answer, setAnswer] = useState<Answer>()
  const {
    result: reply,
    isLoading,
    run,
  } = usePromiseResult(
    () =>
      ask().then(
        (given) => ({ given }),
        () => 'failed' as const,
      ),
    deps,
    { watchLoading: true, pollingInterval, revalidateOnReconnect: true },
  )
  const hasFailed = reply === 'failed'
  // The updater form matters where an answer is itself a function, which setAnswer would otherwise
  // call.
  if (reply && !hasFailed && reply.given !== answer) setAnswer(() => reply.given)
  return {
    answer,
    isLoaded: answer !== undefined,
    hasFailed,
    isRefreshing: Boolean(isLoading),
    refresh: () => run(),
  }
}
