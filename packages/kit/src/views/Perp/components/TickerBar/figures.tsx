/*
 * Supplies the single figures of the ticker bars. Most come as a pair: an outer component reads
 * the active market's context and the loading state, and a memoised view receives plain strings,
 * numbers and booleans. The context may change often, but a view is skipped while its own values
 * stay equal. The views draw through Figure, which chooses between placeholder, pale and normal
 * text. The countdown stands apart and depends on neither the context nor loading.
 */
import { memo, type ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { usePerpsActiveAssetCtxAtom } from '@background/states/atoms'
import { SizableText, Skeleton, useMedia, XStack, type SizableTextProps } from '@components/index'
import { useIsLate } from '@kit/hooks/useIsLate'
import { useIsSeen } from '@kit/hooks/useIsSeen'
import { ETranslations } from '@shared/locale/ETranslations'
import { groupDigits } from '@shared/numbers/groupDigits'
import { numberFormat } from '@shared/numbers/numberFormat'
import { writePercent } from '@shared/numbers/writePercent'
import { getTokenPriceChangeStyle } from '@shared/tokens/getTokenPriceChangeStyle'
import { useFundingCountdown } from '../../hooks/useFundingCountdown'
import { useTickerBarIsLoading } from './useTickerBarIsLoading'

// The figures of the market that is shown. A view is drawn again only when its own has changed.

const useCtx = () => usePerpsActiveAssetCtxAtom()[0]?.ctx

/**
 * Takes the text props as well, so a view can set its own size and colour.
 */
type FigureProps = SizableTextProps & {
  isLoading: boolean
  /** An earlier figure stays while a new one is awaited, but pale. */
  isKnown: boolean
  children: ReactNode
}

/**
 * How long a placeholder may glimmer before Awaited turns it into two dashes.
 */
const ANSWER_MS = 5000

/** Offline it would glimmer for ever. */
const Awaited = () =>
  useIsLate(true, ANSWER_MS) ? (
    <SizableText color="$textSubdued">--</SizableText>
  ) : (
    <Skeleton width={64} height={16} my={2} />
  )

/**
 * Loading with nothing known gives the placeholder; loading with a known figure shows it at half
 * opacity; once loading is over the children are shown, known or not. Props come last, so a size
 * given by a view replaces the default.
 */
const Figure = ({ isLoading, isKnown, ...props }: FigureProps) =>
  isLoading && !isKnown ? (
    <Awaited />
  ) : (
    <SizableText
      size="$bodyMdMedium"
      opacity={isLoading ? 0.5 : 1}
      fontVariant="tabular-nums"
      numberOfLines={1}
      {...props}
    />
  )

type Loading = { isLoading: boolean }

export const TickerBarMarkPriceView = memo(function TickerBarMarkPriceView({
  formattedMarkPrice,
  isLoading,
}: Loading & { formattedMarkPrice: string }) {
  // A missing price arrives as an empty string, which Number turns into 0, so it counts as
  // unknown.
  return (
    <Figure size="$headingLg" isLoading={isLoading} isKnown={Number(formattedMarkPrice) > 0}>
      {groupDigits(formattedMarkPrice)}
    </Figure>
  )
})

/**
 * Drawn again with each change of the context; the price goes on as a string, which memo can
 * compare by value.
 */
export const TickerBarMarkPrice = () => (
  <TickerBarMarkPriceView
    formattedMarkPrice={useCtx()?.markPrice ?? ''}
    isLoading={useTickerBarIsLoading()}
  />
)

export const TickerBarChange24hPercentView = memo(function TickerBarChange24hPercentView({
  change24hPercent,
  isLoading,
  gtMd,
}: Loading & { change24hPercent: number; gtMd: boolean }) {
  // The style is derived from the raw number, and its choice about signs is passed on to the
  // formatter, so colour and sign follow the same rule.
  const { changeColor, showPlusMinusSigns } = getTokenPriceChangeStyle({ priceChange: change24hPercent })
  return (
    <Figure
      size={gtMd ? '$bodyMdMedium' : '$bodySmMedium'}
      color={changeColor}
      isLoading={isLoading}
      isKnown={change24hPercent !== 0}
    >
      {numberFormat(change24hPercent, {
        formatter: 'priceChange',
        formatterOptions: { showPlusMinusSigns },
      })}
    </Figure>
  )
})

/**
 * A missing change becomes 0, which the view takes as unknown. A market that truly stands at 0
 * therefore shows the placeholder while loading and its figure afterwards. The screen width is
 * read here, so the view depends on its props alone.
 */
export const TickerBarChange24hPercent = () => (
  <TickerBarChange24hPercentView
    change24hPercent={useCtx()?.change24hPercent ?? 0}
    isLoading={useTickerBarIsLoading()}
    gtMd={useMedia().gtMd}
  />
)

export const TickerBarOraclePriceView = memo(function TickerBarOraclePriceView({
  formattedOraclePrice,
  isLoading,
}: Loading & { formattedOraclePrice: string }) {
  return (
    <Figure isLoading={isLoading} isKnown={Number(formattedOraclePrice) > 0}>
      {groupDigits(formattedOraclePrice)}
    </Figure>
  )
})

export const TickerBarOraclePrice = () => (
  <TickerBarOraclePriceView
    formattedOraclePrice={useCtx()?.oraclePrice ?? ''}
    isLoading={useTickerBarIsLoading()}
  />
)

/**
 * Shared by volume and open interest, so both are shortened in the same way.
 */
const formatLarge = (value: string) => numberFormat(value, { formatter: 'marketCap' })

/**
 * Gets the volume already formatted: small trades that leave the shortened text unchanged don't
 * draw it again. Whether it is known is judged by that text too.
 */
export const TickerBar24hVolumeView = memo(function TickerBar24hVolumeView({
  formattedVolume24h,
  isLoading,
}: Loading & { formattedVolume24h: string }) {
  return (
    <Figure isLoading={isLoading} isKnown={formattedVolume24h !== '0'}>
      {formattedVolume24h}
    </Figure>
  )
})

export const TickerBar24hVolume = () => (
  <TickerBar24hVolumeView
    formattedVolume24h={formatLarge(useCtx()?.volume24h ?? '0')}
    isLoading={useTickerBarIsLoading()}
  />
)

export const TickerBarOpenInterestView = memo(function TickerBarOpenInterestView({
  formattedOpenInterest,
  isLoading,
}: Loading & { formattedOpenInterest: string }) {
  return (
    <Figure isLoading={isLoading} isKnown={formattedOpenInterest !== '0'}>
      {formattedOpenInterest}
    </Figure>
  )
})

/** What it is worth, not how many coins. */
export function TickerBarOpenInterest() {
  // Both fall back to zero, so a missing context gives a product of 0. With 1200 coins at a price
  // of 2.5 the figure stands for 3000.
  const { openInterest = '0', markPrice = '0' } = useCtx() ?? {}
  return (
    <TickerBarOpenInterestView
      formattedOpenInterest={formatLarge(String(Number(openInterest) * Number(markPrice)))}
      isLoading={useTickerBarIsLoading()}
    />
  )
}

export const TickerBarFundingRateView = memo(function TickerBarFundingRateView({
  fundingRate,
  fundingRatePercent,
  annualizedFundingRate,
  isLoading,
}: Loading & { fundingRate: number; fundingRatePercent: string; annualizedFundingRate: string }) {
  const { formatMessage } = useIntl()
  // Shared by both figures, so they turn pale together. The yearly one is left out while nothing
  // is known, or two placeholders would stand side by side.
  const state = { isLoading, isKnown: fundingRate !== 0 }
  return (
    <XStack gap="$2" alignItems="baseline">
      <Figure {...state}>{writePercent(fundingRatePercent)}</Figure>
      {(!isLoading || state.isKnown) && (
        <Figure {...state} size="$bodySm" color="$textSubdued">
          {formatMessage(
            { id: ETranslations.perp_token_bar_funding_yearly },
            { rate: groupDigits(annualizedFundingRate) },
          )}
        </Figure>
      )}
    </XStack>
  )
})

/**
 * 8760 hourly payments, added up without compounding.
 */
const HOURS_A_YEAR = 24 * 365

/** Paid each hour. */
export function TickerBarFundingRate() {
  // A fraction, not a percentage: 0.0001 is written as 0.0100 for the hour and, times 8760, as
  // 87.60 for the year. The unrounded rate is passed along too, because a tiny rate can round to
  // 0.0000 and still be known.
  const fundingRate = Number.parseFloat(useCtx()?.fundingRate ?? '0')
  return (
    <TickerBarFundingRateView
      fundingRate={fundingRate}
      fundingRatePercent={(fundingRate * 100).toFixed(4)}
      annualizedFundingRate={(fundingRate * 100 * HOURS_A_YEAR).toFixed(2)}
      isLoading={useTickerBarIsLoading()}
    />
  )
}

/** Until funding is paid next. */
export const TickerBarFundingRateCountdown = () => (
  <SizableText size="$headingSm" color="$text" fontVariant="tabular-nums">
    {useFundingCountdown({ isSeen: useIsSeen() })}
  </SizableText>
)
