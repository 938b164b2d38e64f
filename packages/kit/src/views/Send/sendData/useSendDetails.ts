import { useState } from 'react'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { POLLING_INTERVAL_FOR_TOKEN } from '@shared/constants/polling'
import { loadSendDetails, type SendDetails, type SendSubject } from './loadSendDetails'

type Loading = { details?: SendDetails; hasFailed: boolean; reload: () => Promise<void> }

/**
 * Balance, price and facts of what is sent. Those of the former token are never taken for those of the new one. They
 * are kept up to date, as an amount of money is paid at this price, and a failure leaves what was there.
 */
export function useSendDetails(subject: SendSubject): Loading {
  const [known, setKnown] = useState<{ subject: SendSubject; details?: SendDetails }>()
  const { result, run } = usePromiseResult(
    async () => ({ subject, details: await loadSendDetails(subject).catch(() => undefined) }),
    [subject],
    { revalidateOnReconnect: true, revalidateOnFocus: true, pollingInterval: POLLING_INTERVAL_FOR_TOKEN },
  )
  const hasAnswer = Boolean(result?.details?.tokenDetails ?? result?.details?.nftDetails)
  if (hasAnswer && result !== known) setKnown(result)
  const details = known?.subject === subject ? known.details : undefined
  return { details, hasFailed: result?.subject === subject && !details, reload: () => run() }
}
