import { useState } from 'react'
import { useIntl } from 'react-intl'
import { SizableText, Skeleton, XStack, YStack, type ColorToken } from '@components/index'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { ETranslations } from '@shared/locale/ETranslations'
import { groupDigits } from '@shared/numbers/groupDigits'
import type { MarketRange } from '@shared/types/marketToken'
import { useTokenDetail } from '../../hooks'
import { formatStatValueWithFormatter } from '../TokenOverview/statValues'
import { BuySellRatioBar } from './BuySellRatioBar'
import { createTimeRangeOption } from './createTimeRangeOption'
import { formatTokenActivityData } from './formatTokenActivityData'
import { TimeRangeSelector } from './TimeRangeSelector'

const ranges: readonly MarketRange[] = ['1h', '4h', '8h', '24h']

const Side = ({
  title,
  count,
  volume,
  color,
}: Record<'title' | 'volume', string> & { count: number; color: ColorToken }) => (
  <SizableText size="$bodyMd" color="$textSubdued" fontVariant="tabular-nums">
    <SizableText size="$bodyMdMedium" color={color}>
      {title} {groupDigits(String(count))}
    </SizableText>
    {` · ${volume}`}
  </SizableText>
)

/** Who was in the majority lately, those who bought or those who sold. */
export function TokenActivityOverview() {
  const { formatMessage, formatNumber } = useIntl()
  const currency = useCurrencySymbol()
  const { tokenDetail } = useTokenDetail()
  const [range, setRange] = useState<string>('24h')
  if (!tokenDetail) return <Skeleton height={132} mx="$5" borderRadius="$3" />
  const options = ranges.flatMap((one) => {
    const label = formatNumber(Number.parseInt(one), { style: 'unit', unit: 'hour', unitDisplay: 'narrow' })
    return createTimeRangeOption(tokenDetail, `priceChange${one}Percent`, label, one) ?? []
  })
  if (options.length === 0) return null
  const { buys, sells, buyVolume, sellVolume, totalVolume } = formatTokenActivityData(tokenDetail, range)
  const write = (value: number) =>
    formatStatValueWithFormatter(value, { formatter: 'marketCap', formatterOptions: { currency } })
  const traded = buyVolume + sellVolume
  return (
    <YStack gap="$3" px="$5">
      <TimeRangeSelector options={options} value={range} onChange={setRange} isLoading={false} />
      <XStack justifyContent="space-between" gap="$2">
        <SizableText size="$bodyMd" color="$textSubdued">
          {formatMessage({ id: ETranslations.dexmarket_volume })}
        </SizableText>
        <SizableText size="$bodyMdMedium" fontVariant="tabular-nums">
          {write(totalVolume)}
        </SizableText>
      </XStack>
      <BuySellRatioBar buyPercentage={traded && (buyVolume / traded) * 100} isLoading={traded === 0} />
      <XStack justifyContent="space-between" gap="$2" flexWrap="wrap">
        <Side
          title={formatMessage({ id: ETranslations.dexmarket_details_transactions_buy })}
          count={buys}
          volume={write(buyVolume)}
          color="$textSuccess"
        />
        <Side
          title={formatMessage({ id: ETranslations.dexmarket_details_transactions_sell })}
          count={sells}
          volume={write(sellVolume)}
          color="$textCritical"
        />
      </XStack>
    </YStack>
  )
}
