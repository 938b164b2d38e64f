/*
 * Lays out the market bar for narrow layouts in two rows: selector, price and chart button above,
 * funding below. The figures read their own data, so this component handles just the layout and
 * opening the chart as a modal.
 */
import { useIntl } from 'react-intl'
import { IconButton, SizableText, XStack, YStack } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalPerpRoutes, EModalRoutes } from '@shared/routes'
import { PerpTokenSelector } from '../TokenSelector/PerpTokenSelector'
import {
  TickerBarChange24hPercent,
  TickerBarFundingRate,
  TickerBarFundingRateCountdown,
  TickerBarMarkPrice,
} from './figures'

/** The market with its price, and the way to its chart. */
export function PerpTickerBarMobile() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  // On the smallest screens both rows may wrap; the automatic left margin then still holds the
  // chart button at the right edge. In the lower row the funding caption is the part allowed to
  // shrink, and the empty stretching stack pushes the countdown to the far end.
  return (
    <YStack px="$5" py="$2" gap="$2">
      <XStack alignItems="center" gap="$3" $xs={{ flexWrap: 'wrap' }}>
        <PerpTokenSelector />
        <YStack flex={1} alignItems="flex-end" $xs={{ flexBasis: 'auto' }}>
          <TickerBarMarkPrice />
          <TickerBarChange24hPercent />
        </YStack>
        <IconButton
          icon="TradingViewCandlesOutline"
          title={formatMessage({ id: ETranslations.perp_token_bar_chart })}
          variant="tertiary"
          ml="auto"
          mr="$-2"
          onPress={() =>
            navigation.pushModal(EModalRoutes.PerpModal, { screen: EModalPerpRoutes.MobilePerpMarket })
          }
        />
      </XStack>
      <XStack alignItems="baseline" columnGap="$2" $xs={{ flexWrap: 'wrap' }}>
        <SizableText size="$bodySm" color="$textSubdued" numberOfLines={1} flexShrink={1}>
          {formatMessage({ id: ETranslations.perp_position_funding })}
        </SizableText>
        <TickerBarFundingRate />
        <XStack flex={1} />
        <TickerBarFundingRateCountdown />
      </XStack>
    </YStack>
  )
}
