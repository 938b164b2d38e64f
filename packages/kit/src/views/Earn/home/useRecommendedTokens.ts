import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useEarnActions, useEarnAtom } from '@kit/states/jotai/contexts/earn'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import type { EarnRecommendedToken } from '@shared/types/earn'
import { useEarnOwner } from './useEarnOwner'

/** What is recommended to everybody. */
const withoutAmounts = (tokens: readonly EarnRecommendedToken[]): EarnRecommendedToken[] =>
  tokens.map(({ available: _amount, ...token }) => token)

/**
 * The amounts go with their account: those of another are never shown, whatever is kept of the last visit. Undefined
 * while nothing is known.
 */
export function useRecommendedTokens(): readonly EarnRecommendedToken[] | undefined {
  const { isReady, accountId, indexedAccountId, key: ownerKey } = useEarnOwner()
  const [{ recommendedTokens, refreshTrigger }] = useEarnAtom()
  const actions = useEarnActions()
  const { result } = usePromiseResult(
    async () => {
      if (!isReady) return undefined
      try {
        const { tokens = [] } = await backgroundApiProxy.serviceStaking.fetchAllNetworkAssetsV2({
          accountId,
          indexedAccountId,
          networkId: getNetworkIdsMap().zodoradaz,
        })
        return { ownerKey, tokens }
      } catch {
        return 'failed'
      }
    },
    [isReady, ownerKey, refreshTrigger],
    { revalidateOnFocus: true, revalidateOnReconnect: true },
  )
  const answer = result === 'failed' ? undefined : result
  useEffect(() => {
    if (answer) actions.current.updateRecommendedTokens(withoutAmounts(answer.tokens))
  }, [actions, answer])
  if (answer?.ownerKey === ownerKey) return answer.tokens
  return recommendedTokens.length > 0 || result === 'failed' ? recommendedTokens : undefined
}
