import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { loadSendDetails, type SendDetails, type SendSubject } from './loadSendDetails'

type Loading = { details?: SendDetails; hasFailed: boolean; reload: () => Promise<void> }

/** Balance and facts of what is sent. Those of the former token are never taken for those of the new one. */
export function useSendDetails(subject: SendSubject): Loading {
  const { result, run } = usePromiseResult(
    async () => {
      try {
        const details = await loadSendDetails(subject)
        return { subject, details, hasFailed: !details.tokenDetails && !details.nftDetails }
      } catch {
        return { subject, hasFailed: true }
      }
    },
    [subject],
    { revalidateOnReconnect: true },
  )
  const isCurrent = result?.subject === subject
  return {
    details: isCurrent && !result.hasFailed ? result.details : undefined,
    hasFailed: isCurrent && result.hasFailed,
    reload: () => run(),
  }
}
