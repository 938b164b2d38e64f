/*
 * Lays out the market bar for wide layouts in one row of fixed height. The token selector and the
 * price with its daily change stay in place, while the other figures scroll sideways when they
 * don't fit. The price column has a fixed width, so a longer price doesn't push its neighbours
 * about. No figures pass through here: each one reads the market data itself.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { ScrollView, SizableText, XStack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { PerpTokenSelector } from '../TokenSelector/PerpTokenSelector'
import {
  TickerBar24hVolume,
  TickerBarChange24hPercent,
  TickerBarFundingRate,
  TickerBarMarkPrice,
  TickerBarOpenInterest,
  TickerBarOraclePrice,
} from './figures'

/**
 * Puts a translated caption over a figure. The caption keeps to one line, so the bar's height
 * holds in languages with long words.
 */
function Labelled({ label, children }: { label: ETranslations; children: ReactNode }) {
  const { formatMessage } = useIntl()
  return (
    <YStack>
      <SizableText size="$bodySm" color="$textSubdued" numberOfLines={1}>
        {formatMessage({ id: label })}
      </SizableText>
      {children}
    </YStack>
  )
}

/** Of wide screens. */
export const PerpTickerBarDesktop = () => (
  <XStack height={62} px="$5" gap="$5" alignItems="center" borderBottomWidth={1} borderColor="$borderSubdued">
    <PerpTokenSelector />
    <YStack width={140} flexShrink={0}>
      <TickerBarMarkPrice />
      <TickerBarChange24hPercent />
    </YStack>
    <ScrollView horizontal flex={1}>
      <XStack gap="$8">
        <Labelled label={ETranslations.perp_token_bar_oracle_price}>
          <TickerBarOraclePrice />
        </Labelled>
        <Labelled label={ETranslations.perp_token_bar_24h_volume}>
          <TickerBar24hVolume />
        </Labelled>
        <Labelled label={ETranslations.perp_token_bar_open_Interest}>
          <TickerBarOpenInterest />
        </Labelled>
        <Labelled label={ETranslations.perp_position_funding}>
          <TickerBarFundingRate />
        </Labelled>
      </XStack>
    </ScrollView>
  </XStack>
)
