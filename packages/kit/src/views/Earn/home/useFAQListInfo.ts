import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useEarnAtom } from '@kit/states/jotai/contexts/earn'
import type { EarnQuestion } from '@shared/types/earn'

const none: EarnQuestion[] = []

/** What is often asked about earning. Without an answer the page does without it. */
export function useFAQListInfo() {
  const [{ refreshTrigger }] = useEarnAtom()
  const { result } = usePromiseResult(
    async () => {
      try {
        return await backgroundApiProxy.serviceStaking.getFAQListForHome()
      } catch {
        return undefined
      }
    },
    [refreshTrigger],
    { revalidateOnReconnect: true },
  )
  return { faqList: result ?? none }
}
