/*
 * Holds the head of a position card, along with the side badge and leverage tag that the table row
 * uses as well. The left part of the head opens the asset and the right part shares the position.
 * What is shown comes from side and assetInfo, with the color already chosen by describePosition.
 */
import { memo } from 'react'
import { useIntl } from 'react-intl'
import { focusRing, IconButton, SizableText, Stack, XStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { PositionRowProps } from './PositionRowProps'

type SideBadgeProps = Pick<PositionRowProps, 'side' | 'assetInfo'>

/**
 * Shows a short sign for the side on the side's color. The full word goes into the aria-label,
 * since the sign alone says little when read aloud.
 */
export function SideBadge({ side, assetInfo }: SideBadgeProps) {
  const { formatMessage } = useIntl()
  return (
    <Stack
      width="$5"
      height="$5"
      alignItems="center"
      justifyContent="center"
      borderRadius="$1"
      bg={assetInfo.assetColor}
    >
      <SizableText
        size="$bodySmMedium"
        color="$textOnColor"
        aria-label={formatMessage({
          id: side === 'long' ? ETranslations.perp_long : ETranslations.perp_short,
        })}
      >
        {formatMessage({
          id: side === 'long' ? ETranslations.perp_position_b : ETranslations.perp_position_s,
        })}
      </SizableText>
    </Stack>
  )
}

/**
 * Joins margin mode and leverage, so "Cross" and 10 become "Cross 10x". The mode arrives already
 * translated.
 */
export const LeverageTag = ({ assetInfo }: Pick<PositionRowProps, 'assetInfo'>) => (
  <Stack px="$1.5" py="$0.5" borderRadius="$1" bg="$bgSubdued">
    <SizableText fontSize={10} lineHeight={14} color="$textSubdued">
      {`${assetInfo.leverageType} ${assetInfo.leverage}x`}
    </SizableText>
  </Stack>
)

type PositionRowMobileHeaderProps = Pick<PositionRowProps, 'side' | 'assetInfo' | 'onChangeAsset' | 'onShare'>

/**
 * The memo compares assetInfo by identity, so it helps only while PositionRow keeps handing over
 * the same object for unchanged contents.
 */
export const PositionRowMobileHeader = memo(function PositionRowMobileHeader(
  props: PositionRowMobileHeaderProps,
) {
  const { side, assetInfo, onChangeAsset, onShare } = props
  const { formatMessage } = useIntl()
  // The pressable part is 32 high and takes presses 6 above and below it, which makes 44 in all.
  return (
    <XStack alignItems="center" justifyContent="space-between">
      <XStack
        role="button"
        alignItems="center"
        gap="$2"
        minHeight={32}
        hitSlop={{ top: 6, bottom: 6 }}
        flexShrink={1}
        borderRadius="$1"
        focusVisibleStyle={focusRing}
        onPress={onChangeAsset}
      >
        <SideBadge side={side} assetInfo={assetInfo} />
        <SizableText size="$bodyLgMedium" numberOfLines={1} flexShrink={1}>
          {assetInfo.assetSymbol}
        </SizableText>
        <LeverageTag assetInfo={assetInfo} />
      </XStack>
      <IconButton
        icon="ShareOutline"
        title={formatMessage({ id: ETranslations.explore_share })}
        size="small"
        variant="tertiary"
        // Its drawing ends where the figures do.
        mr="$-1.5"
        onPress={onShare}
      />
    </XStack>
  )
})
