import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import type { ReferralLevelDetail, ReferralLevelName } from '@shared/types/referral'
import { listCommissionRates } from '../../components/listCommissionRates'

const pollingInterval = 60_000

type KnownLevels = { rebateConfig?: ReferralLevelName; rebateLevels?: ReferralLevelName[] }

/** The summary names the level too, for as long as no details have come. */
export function describeCurrentLevel({
  rebateConfig,
  rebateLevels,
  levelDetail,
}: KnownLevels & { levelDetail?: Pick<ReferralLevelDetail, 'levels'> }) {
  const current = levelDetail?.levels.find(({ isCurrent }) => isCurrent)
  const named = rebateLevels?.find(({ level }) => level === rebateConfig?.level)
  return {
    currentLevel: rebateConfig,
    levelIcon: current?.icon ?? '',
    levelLabel: current?.label || named?.label || rebateConfig?.label || '',
    commissionRates: listCommissionRates(current?.commissionRates),
  }
}

export type CurrentLevel = ReturnType<typeof describeCurrentLevel>

/** The page asks for it while its summary is still on the way: no section waits for another. */
export function useCurrentLevelCard({ rebateConfig, rebateLevels }: KnownLevels): CurrentLevel {
  const { result: levelDetail } = usePromiseResult(
    () => backgroundApiProxy.serviceReferralCode.getLevelDetail(),
    [],
    { pollingInterval },
  )
  return useMemo(
    () => describeCurrentLevel({ rebateConfig, rebateLevels, levelDetail }),
    [rebateConfig, rebateLevels, levelDetail],
  )
}
