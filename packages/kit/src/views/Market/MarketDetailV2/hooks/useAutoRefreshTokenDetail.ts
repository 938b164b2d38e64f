import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useTokenDetailActions } from '@kit/states/jotai/contexts/marketV2'
import { isRefused } from '../../components/UnknownToken'
import type { TokenPlace } from '../TokenPage'

const pollingInterval = 6000

/** Keeps the store's figures those of this token, and says how the last request went. */
export function useAutoRefreshTokenDetail({ tokenAddress, networkId, isNative }: TokenPlace) {
  const actions = useTokenDetailActions()
  return usePromiseResult(
    async () => {
      const store = actions.current
      try {
        const detail = await store.fetchTokenDetail(tokenAddress, networkId)
        // Another page has the store by now.
        if (detail === undefined) return undefined
        store.setTokenAddress(tokenAddress)
        store.setNetworkId(networkId)
        store.setIsNative(isNative)
        return detail ? 'found' : 'unknown'
      } catch (error) {
        return isRefused(error) ? 'unknown' : 'failed'
      }
    },
    [tokenAddress, networkId, isNative, actions],
    { pollingInterval, revalidateOnFocus: true, revalidateOnReconnect: true },
  )
}
