import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useNetInfo } from '@components/index'
import { useHandleAppStateActive } from '@kit/hooks/useHandleAppStateActive'

/** The last known rates stay when there are no newer ones. */
const fetchRates = () => void backgroundApiProxy.serviceSetting.fetchCurrencyMap().catch(() => undefined)

/** Keeps the exchange rates fresh by which values are shown: at the start, on return to the app, and once online. */
export function useCurrencyRates(): void {
  const { isInternetReachable } = useNetInfo()
  useHandleAppStateActive(fetchRates)
  useEffect(() => {
    if (isInternetReachable) fetchRates()
  }, [isInternetReachable])
}
