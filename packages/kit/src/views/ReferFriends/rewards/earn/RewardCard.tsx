/*
 * Lays out a reward in one row: the token's icon, a title with details below it, and the amount at
 * the end. RewardAmount takes the same reward fields, so they pass through as they are.
 */
import type { ReactNode } from 'react'
import { SizableText, XStack, YStack } from '@components/index'
import { Token } from '@kit/components/Token/Token'
import type { ReferralReward } from '@shared/types/referral'
import { RewardAmount } from '../RewardAmount'

/**
 * The texts share a column that may shrink below its content's width, so a long title wraps rather
 * than pushing the amount out.
 */
type RewardCardProps = Pick<ReferralReward, 'token' | 'amount' | 'fiatValue'> & {
  title: string
  /** Tells more of where it came from. */
  children: ReactNode
}

/** One reward of a friend's account. */
export const RewardCard = ({ title, children, ...reward }: RewardCardProps) => (
  <XStack alignItems="center" gap="$3" p="$3" borderRadius="$3" bg="$bgSubdued">
    <Token
      size="md"
      tokenImageUri={reward.token.logoURI}
      symbol={reward.token.symbol}
      tokenAddress={reward.token.address}
      isNative={reward.token.isNative}
      networkId={reward.token.networkId}
    />
    <YStack flex={1} minWidth={0}>
      <SizableText size="$bodyMdMedium">{title}</SizableText>
      {children}
    </YStack>
    <RewardAmount {...reward} />
  </XStack>
)
