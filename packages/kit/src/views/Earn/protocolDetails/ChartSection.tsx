/*
 * Draws the history of a product's yearly rate, with its highest and lowest value above the chart
 * on wider screens. The history is fetched for the product, reduced to clean points in seconds,
 * and shown only if these span at least an hour. Until the first answer a skeleton stands in its
 * place; a history that is missing or too short leaves nothing.
 */
import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { SizableText, Skeleton, useMedia, XStack, YStack } from '@components/index'
import { LightweightChart } from '@kit/components/LightweightChart/LightweightChart'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import { writePercent } from '@shared/numbers/writePercent'
import type { EarnApyPoint, EarnProductQuery } from '@shared/types/earn'

/**
 * Used for the skeleton and the chart alike, so the content below doesn't jump when one replaces
 * the other.
 */
const chartHeight = 200
/** In seconds. */
const shortestRange = 3600

/**
 * Serves both the extremes and the chart's own labels, so the same rate reads the same in both,
 * with two decimals.
 */
const writeRate = (rate: number) => writePercent(rate.toFixed(2))

/** One point for each second, the oldest first. */
const listPoints = (history: readonly EarnApyPoint[]) =>
  [...new Map(history.map(({ time, apy }) => [Math.floor(time / 1000), Number(apy)]))]
    .filter(([, rate]) => Number.isFinite(rate))
    .toSorted(([one], [other]) => one - other)

function Extreme({ label, rate }: { label: ETranslations; rate: number }) {
  const { formatMessage } = useIntl()
  return (
    <YStack>
      <SizableText size="$bodyMd" color="$textSubdued">
        {formatMessage({ id: label })}
      </SizableText>
      <SizableText size="$bodyMdMedium" fontVariant="tabular-nums">
        {writeRate(rate)}
      </SizableText>
    </YStack>
  )
}

/** What the product has brought a year, over time. */
export function ChartSection({ networkId, symbol, provider, vault }: EarnProductQuery) {
  const { formatMessage } = useIntl()
  const { gtMd } = useMedia()
  const { result: history, isLoading } = usePromiseResult(
    () => backgroundApiProxy.serviceStaking.getApyHistory({ networkId, symbol, provider, vault }),
    [networkId, symbol, provider, vault],
    { watchLoading: true, undefinedResultIfReRun: true, revalidateOnReconnect: true },
  )
  // Times of 5000 and 5900 ms both fall in second 5, where the later entry of the history replaces
  // the earlier. The memo keeps the array the same between renders until another history arrives.
  const points = useMemo(() => listPoints(history ?? []), [history])
  // Once loading has ended without a history, the code goes on with no points, and the check of
  // the range below returns null.
  if (!history && isLoading !== false) return <Skeleton width="100%" height={chartHeight} borderRadius="$3" />
  // The rate of today stands above. A line needs others, and some time.
  if ((points.at(-1)?.[0] ?? 0) - (points.at(0)?.[0] ?? 0) < shortestRange) return null
  // At least two points are left here, since one alone spans 0 seconds. Math.max and Math.min of
  // an empty list would give infinities.
  const rates = points.map(([, rate]) => rate)
  return (
    <YStack gap="$3">
      {gtMd && (
        <XStack gap="$8">
          <Extreme label={ETranslations.market_high} rate={Math.max(...rates)} />
          <Extreme label={ETranslations.market_low} rate={Math.min(...rates)} />
        </XStack>
      )}
      <LightweightChart
        data={points}
        height={chartHeight}
        title={formatMessage({ id: ETranslations.earn_rate_history })}
        formatValue={writeRate}
      />
    </YStack>
  )
}
