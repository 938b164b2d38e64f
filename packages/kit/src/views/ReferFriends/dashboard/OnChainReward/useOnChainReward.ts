/*
 * Adds up the earn rewards of a summary and looks up the token beside which they are shown. The
 * two are independent, so the sums can be there while earnToken is still undefined.
 */
import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { PERPS_NETWORK_ID, USDC_TOKEN_INFO } from '@shared/constants/perps'
import type { ReferralSummary } from '@shared/types/referral'
import { sumRewards } from './sumRewards'

/** What friends' earn products have brought and isn't paid out yet, as dollars. */
export function useOnChainReward({ onChain }: Pick<ReferralSummary, 'onChain'>) {
  const { available } = onChain
  // Without an active account the lookup still runs, with an empty id, and runs again once an
  // account comes.
  const accountId = useActiveAccount({ num: 0 }).activeAccount.account?.id ?? ''
  const { result: earnToken } = usePromiseResult(
    () =>
      backgroundApiProxy.serviceToken.getToken({
        networkId: PERPS_NETWORK_ID,
        tokenIdOnNetwork: USDC_TOKEN_INFO.address,
        accountId,
      }),
    [accountId],
  )
  // With a missing or empty list both sums are undefined and hasEarnRewards is false.
  const { usd, fiat } = useMemo(() => sumRewards(available), [available])
  return {
    earnToken,
    onChainSummary: usd,
    onChainSummaryFiat: fiat,
    hasEarnRewards: Boolean(available?.length),
  }
}
