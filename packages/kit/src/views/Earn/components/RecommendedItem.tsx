import { memo } from 'react'
import { focusRing, SizableText, Skeleton, XStack, YStack, type StackProps } from '@components/index'
import type { EarnRecommendedToken } from '@shared/types/earn'
import { EarnValueText } from '../../Staking/components/EarnValueText'
import { readEarnColor } from '../../Staking/components/readEarnLook'
import { useOpenEarnAsset } from '../home/useOpenEarnAsset'
import { AprText } from './AprText'
import { EarnAssetPicture } from './EarnAssetPicture'

/** High enough for an available amount of two lines, which comes late. */
const cardStyle = { width: 160, minHeight: 142, p: '$4', borderRadius: '$4', gap: '$2' } as const

type RecommendedItemProps = Omit<StackProps, 'children'> & {
  token: EarnRecommendedToken
  noWalletConnected: boolean
}

export const RecommendedItem = memo(function RecommendedItem(props: RecommendedItemProps) {
  const { token, noWalletConnected, ...settings } = props
  const { symbol, bgColor, available } = token
  const open = useOpenEarnAsset()
  return (
    <YStack
      role="button"
      {...cardStyle}
      bg={readEarnColor(bgColor) ?? '$bgSubdued'}
      borderWidth={1}
      borderColor="$borderSubdued"
      animation="quick"
      hoverStyle={{ transform: 'scale(1.05)' }}
      pressStyle={{ transform: 'scale(0.95)' }}
      focusVisibleStyle={focusRing}
      userSelect="none"
      onPress={() => open(token)}
      {...settings}
    >
      <XStack alignItems="center" gap="$2">
        <EarnAssetPicture size="sm" asset={token} />
        <SizableText size="$bodyLgMedium" numberOfLines={1} flexShrink={1}>
          {symbol}
        </SizableText>
      </XStack>
      <AprText asset={token} size="$headingXl" textAlign="left" />
      {!noWalletConnected && (
        <EarnValueText text={available} size="$bodyMd" color="$textSubdued" numberOfLines={2} mt="auto" />
      )}
    </YStack>
  )
})

export const RecommendedSkeletonItem = (settings: Omit<StackProps, 'children'>) => (
  <YStack {...cardStyle} bg="$bgSubdued" {...settings}>
    <Skeleton width="$16" height="$5" />
    <Skeleton width="$24" height="$7" />
    <Skeleton width="$20" height="$4" mt="auto" />
  </YStack>
)
