import { useMemo } from 'react'
import type { ReferralSummary } from '@shared/types/referral'
import { sumRewards } from './sumRewards'

/** What friends' trades of perpetuals have brought and isn't paid out yet, as dollars. */
export function usePerpReward({ onChain: { perp } }: Pick<ReferralSummary, 'onChain'>) {
  const { usd, fiat } = useMemo(() => sumRewards(perp), [perp])
  return {
    perpToken: perp?.[0]?.token,
    perpSummary: usd,
    perpSummaryFiat: fiat,
    hasPerpRewards: Boolean(perp?.length),
  }
}
