/*
 * Arranges the member's page once its summary is there: the referral code on top, then the level
 * beside the cumulative rewards, then the invitation details. It loads nothing itself but spreads
 * what the page hands down, so the sections draw on the same summary.
 */
import { YStack } from '@components/index'
import type { ReferralSummary } from '@shared/types/referral'
import type { useInviteCodeList } from '../hooks/useInviteCodeList'
import { CumulativeRewards } from './CumulativeRewards/CumulativeRewards'
import { CurrentLevelCard } from './CurrentLevelCard/CurrentLevelCard'
import type { CurrentLevel } from './CurrentLevelCard/useCurrentLevelCard'
import { InvitationDetailsSection } from './InvitationDetailsSection/InvitationDetailsSection'
import { ReferralCodeCard } from './ReferralCodeCard/ReferralCodeCard'
import { ResponsiveTwoColumnLayout } from './shared'

type InviteRewardContentProps = {
  summaryInfo: ReferralSummary
  /**
   * Can still lack its icon and rates, as the level details are loaded apart from the summary.
   */
  level: CurrentLevel
  codeList: ReturnType<typeof useInviteCodeList>
}

export function InviteRewardContent({ summaryInfo, level, codeList }: InviteRewardContentProps) {
  const { inviteUrl, inviteCode = '', referred, cumulativeRewards, payout } = summaryInfo
  // The outer stack sets no side padding; the code card and the details bring their own, and the
  // two columns get none from here.
  return (
    <YStack gap="$5" pb="$8">
      <YStack px="$5">
        <ReferralCodeCard inviteUrl={inviteUrl} inviteCode={inviteCode} referred={referred} />
      </YStack>
      <ResponsiveTwoColumnLayout
        reverseOnMobile
        leftColumn={<CurrentLevelCard level={level} />}
        rightColumn={<CumulativeRewards cumulativeRewards={cumulativeRewards} payout={payout} />}
      />
      <YStack px="$5" pt="$3">
        <InvitationDetailsSection summaryInfo={summaryInfo} codeList={codeList} />
      </YStack>
    </YStack>
  )
}
