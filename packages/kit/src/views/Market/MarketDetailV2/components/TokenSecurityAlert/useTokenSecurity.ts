import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { analyzeSecurityData, formatSecurityData } from './securityStatus'

/** What checks of the token found. Without an answer it has no status. */
export function useTokenSecurity({ tokenAddress, networkId }: { tokenAddress: string; networkId: string }) {
  const { result: securityData } = usePromiseResult(
    async () => {
      if (!tokenAddress) return null
      const found = await backgroundApiProxy.serviceMarketV2
        .fetchMarketTokenSecurity({ contractAddress: tokenAddress, chainId: networkId })
        .catch(() => undefined)
      return found?.[tokenAddress] ?? found?.[tokenAddress.toLowerCase()] ?? null
    },
    [tokenAddress, networkId],
    { initResult: null },
  )
  const { status: securityStatus, ...counts } = analyzeSecurityData(securityData)
  return { securityData, securityStatus, ...counts, formattedData: formatSecurityData(securityData) }
}
