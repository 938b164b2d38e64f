/*
 * Polls for what an account has of a token and hands out only an answer that belongs to the
 * account asked for now.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAnswer } from '@kit/hooks/useAnswer'
import { POLLING_INTERVAL_FOR_MARKET_LIST } from '@shared/constants/polling'
import { KelvraLocalError } from '@shared/errors'

type PositionOf = { tokenAddress: string; networkId: string; accountAddress?: string }

export function usePortfolioData({ tokenAddress, networkId, accountAddress }: PositionOf) {
  const { answer, refresh, ...state } = useAnswer(
    async () => {
      // No account is a valid answer, an empty one, and needs no request.
      if (!accountAddress) return { accountAddress, list: [] }
      const { serviceMarketV2 } = backgroundApiProxy
      const query = { tokenAddress, networkId, accountAddress }
      const { list, isUnanswered } = await serviceMarketV2.fetchMarketAccountPortfolio(query)
      // Thrown so that a missing reply isn't taken for an empty position.
      if (isUnanswered) throw new KelvraLocalError('Nobody knows what the account has')
      return { accountAddress, list }
    },
    [tokenAddress, networkId, accountAddress],
    { pollingInterval: POLLING_INTERVAL_FOR_MARKET_LIST },
  )
  // Never what another account has.
  const own = answer?.accountAddress === accountAddress ? answer : undefined
  // If the answer held is for account A and B is now chosen, own is undefined: isLoaded is false
  // and the list is empty until B's answer comes.
  return {
    ...state,
    isLoaded: own !== undefined,
    portfolioData: own?.list ?? [],
    fetchPortfolio: refresh,
    onRefresh: refresh,
  }
}
