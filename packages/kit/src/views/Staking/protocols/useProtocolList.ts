import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'

/** The products that take a token, in the server's order. */
export const useProtocolList = ({ symbol, filterNetworkId }: { symbol: string; filterNetworkId?: string }) =>
  usePromiseResult(
    () => backgroundApiProxy.serviceStaking.getProtocolList({ symbol, filterNetworkId }),
    [symbol, filterNetworkId],
    { watchLoading: true, revalidateOnFocus: true, revalidateOnReconnect: true },
  )
