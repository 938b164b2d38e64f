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

/** The amounts go with their account: those of another are never shown, whatever is kept of the last visit. */
export function useRecommendedTokens(): readonly EarnRecommendedToken[] {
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
        return undefined
      }
    },
    [isReady, ownerKey, refreshTrigger],
    { revalidateOnFocus: true, revalidateOnReconnect: true },
  )
  useEffect(() => {
    if (result) actions.current.updateRecommendedTokens(withoutAmounts(result.tokens))
  }, [actions, result])
  return result?.ownerKey === ownerKey ? result.tokens : recommendedTokens
}
