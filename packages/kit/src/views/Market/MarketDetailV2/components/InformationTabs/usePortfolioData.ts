import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePolledAnswer } from '../../hooks/usePolledAnswer'

type PositionOf = { tokenAddress: string; networkId: string; accountAddress?: string }

export function usePortfolioData({ tokenAddress, networkId, accountAddress }: PositionOf) {
  const { answer, refresh, ...state } = usePolledAnswer(
    async () =>
      accountAddress
        ? {
            accountAddress,
            ...(await backgroundApiProxy.serviceMarketV2.fetchMarketAccountPortfolio({
              tokenAddress,
              networkId,
              accountAddress,
            })),
          }
        : { accountAddress, list: [] },
    [tokenAddress, networkId, accountAddress],
  )
  // Never what another account has.
  const own = answer?.accountAddress === accountAddress ? answer : undefined
  return {
    ...state,
    isLoaded: own !== undefined,
    portfolioData: own?.list ?? [],
    fetchPortfolio: refresh,
    onRefresh: refresh,
  }
}
