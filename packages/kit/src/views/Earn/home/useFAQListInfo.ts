import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import type { EarnQuestion } from '@shared/types/earn'

const none: EarnQuestion[] = []

/** What is often asked about earning. Without an answer the page does without it. */
export function useFAQListInfo() {
  const { result, isLoading, run } = usePromiseResult(
    async () => {
      try {
        return await backgroundApiProxy.serviceStaking.getFAQListForHome()
      } catch {
        return undefined
      }
    },
    [],
    { watchLoading: true, revalidateOnReconnect: true },
  )
  return { faqList: result ?? none, isFaqLoading: isLoading !== false, refetchFAQ: run }
}
