import { useState, type DependencyList } from 'react'
import { useFocusedTab, useTabNameContext } from '@components/index'
import { ANSWER_PATIENCE_MS } from '@shared/constants/polling'
import { useIsLate } from './useIsLate'
import { usePromiseResult } from './usePromiseResult'

type AnswerOptions = {
  /** Milliseconds from one answer to the next question. */
  pollingInterval?: number
  revalidateOnFocus?: boolean
}

/** What a server answers. A failure leaves what was there. What stands behind another tab asks once it is opened. */
export function useAnswer<Answer>(
  ask: () => Promise<Answer>,
  deps: DependencyList,
  options: AnswerOptions = {},
) {
  const ownTab = useTabNameContext()
  const openTab = useFocusedTab()
  const isOpen = !ownTab || ownTab === openTab
  const [answer, setAnswer] = useState<Answer>()
  const {
    result: reply,
    isLoading,
    run,
  } = usePromiseResult(
    async () => {
      if (!isOpen) return undefined
      return ask().then(
        (given) => ({ given }),
        () => 'failed' as const,
      )
    },
    [...deps, isOpen],
    { ...options, watchLoading: true, revalidateOnReconnect: true },
  )
  const isLate = useIsLate(isLoading === true, ANSWER_PATIENCE_MS)
  if (reply && reply !== 'failed' && reply.given !== answer) setAnswer(() => reply.given)
  return {
    answer,
    isLoaded: answer !== undefined,
    hasFailed: reply === 'failed',
    /** What is there may be out of date: there is no newer answer, or not yet. */
    isOld: reply === 'failed' || isLate,
    isRefreshing: Boolean(isLoading),
    refresh: () => run(),
  }
}
