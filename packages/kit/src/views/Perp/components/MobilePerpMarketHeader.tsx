/*
 * Draws the mark price with its 24-hour change, and below them a list of labelled figures. The
 * list comes from the `stats` table, where an entry holds a message id, the component that draws
 * the figure and the width of its placeholder. The figures get no props here; the header reads
 * just the loading flag and hands it to the rows.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { SizableText, Skeleton, XStack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import {
  TickerBar24hVolume,
  TickerBarChange24hPercent,
  TickerBarFundingRate,
  TickerBarFundingRateCountdown,
  TickerBarMarkPrice,
  TickerBarOpenInterest,
  TickerBarOraclePrice,
} from './TickerBar/figures'
import { useTickerBarIsLoading } from './TickerBar/useTickerBarIsLoading'

type StatRowProps = { label: string; children: ReactNode; skeletonWidth: number; showSkeleton: boolean }

/**
 * While `showSkeleton` is set the children are not mounted, so a figure's own hooks first run when
 * loading ends.
 */
export const StatRow = ({ label, children, skeletonWidth, showSkeleton }: StatRowProps) => (
  <XStack alignItems="center" justifyContent="space-between" gap="$3">
    <SizableText size="$bodySm" color="$textSubdued" flexShrink={1}>
      {label}
    </SizableText>
    {showSkeleton ? <Skeleton width={skeletonWidth} height={16} /> : children}
  </XStack>
)

/**
 * Two figures in one component, so that funding fits the single `Value` of a table entry.
 */
const Funding = () => (
  <XStack alignItems="baseline" gap="$2">
    <TickerBarFundingRate />
    <TickerBarFundingRateCountdown />
  </XStack>
)

/**
 * Labels are message ids, not texts: the table is built once on import, while formatMessage is at
 * hand only inside a component.
 */
const stats = [
  { label: ETranslations.perp_token_bar_oracle_price, Value: TickerBarOraclePrice, skeletonWidth: 64 },
  { label: ETranslations.perp_token_bar_24h_volume, Value: TickerBar24hVolume, skeletonWidth: 56 },
  { label: ETranslations.perp_token_bar_open_Interest, Value: TickerBarOpenInterest, skeletonWidth: 56 },
  { label: ETranslations.perp_position_funding, Value: Funding, skeletonWidth: 120 },
]

/** What the shown market costs, and how it moves. */
export function MobilePerpMarketHeader() {
  const { formatMessage } = useIntl()
  // Affects the rows alone; the mark price and its change are drawn either way.
  const isLoading = useTickerBarIsLoading()
  return (
    <YStack px="$5" gap="$3">
      <XStack alignItems="baseline" gap="$3">
        <TickerBarMarkPrice />
        <TickerBarChange24hPercent />
      </XStack>
      <YStack gap="$1">
        {stats.map(({ label, Value, skeletonWidth }) => (
          <StatRow
            key={label}
            label={formatMessage({ id: label })}
            skeletonWidth={skeletonWidth}
            showSkeleton={isLoading}
          >
            <Value />
          </StatRow>
        ))}
      </YStack>
    </YStack>
  )
}
