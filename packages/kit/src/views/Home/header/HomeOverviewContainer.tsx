/*
 * Shows the total worth of the account, its change and a note on tokens that the total leaves out.
 * The three parts read shared atoms on their own and pass nothing to each other, so each decides
 * for itself when it has nothing to show. Mounting the container also starts the saving of the
 * worth.
 */
import { useIntl } from 'react-intl'
import { SizableText, Skeleton, Stack, XStack, YStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { HideAmountsButton } from '@kit/components/HideAmountsButton/HideAmountsButton'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { PriceChange } from '@kit/components/PriceChange/PriceChange'
import { fitTotal } from '@kit/components/Currency/fitTotal'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { useAccountWorthAtom } from '@kit/states/jotai/contexts/accountOverview'
import {
  hasUnpriced,
  useAggregateTokensMapAtom,
  useAllTokenListMapAtom,
  useSilentNetworksAtom,
  useSmallBalanceTokenListAtom,
  useTokenListAtom,
  useTokenListMapAtom,
  useTokenListStateAtom,
} from '@kit/states/jotai/contexts/tokenList'
import { ETranslations } from '@shared/locale/ETranslations'
import { getTokenPriceChangeStyle } from '@shared/tokens/getTokenPriceChangeStyle'
import { getValueChange } from './getValueChange'
import { hasNoPrices } from './hasNoPrices'
import { sumWorth } from './sumWorth'
import { useSaveAccountValue } from './useSaveAccountValue'
import { writeValueChange } from './writeValueChange'

/** Of the last day. */
function ValueChange() {
  const [{ tokens }] = useTokenListAtom()
  const [map] = useTokenListMapAtom()
  const [aggregateMap] = useAggregateTokensMapAtom()
  const currency = useCurrencySymbol()
  // The aggregate map is spread last, so its entry wins where both maps hold the same key.
  const change = getValueChange({ tokens, map: { ...map, ...aggregateMap } })
  // Nothing comes back where the worth a day ago adds up to zero, as for an empty list. The
  // container reserves the height of this row, so nothing moves.
  if (!change) return null
  // Less than a cent is nothing, and has no direction.
  const amount = change.amount.dp(2)
  // The colour follows the rounded amount, while the percentage is rounded on its own: 0.004
  // gained on 0.04 is written and coloured as 0, next to a percentage of 10.
  const { changeColor: color } = getTokenPriceChangeStyle({ priceChange: amount })
  return (
    <XStack gap="$1.5">
      <NumberSizeableTextWrapper size="$bodyMdMedium" color={color} hideValue>
        {writeValueChange({ amount, currency })}
      </NumberSizeableTextWrapper>
      <PriceChange size="$bodyMdMedium" color={color}>
        {change.percent.dp(2).toFixed()}
      </PriceChange>
    </XStack>
  )
}

/** Beneath the total, which would pass for all that there is. */
function UnpricedNote() {
  const { formatMessage } = useIntl()
  const [{ tokens }] = useTokenListAtom()
  const [{ smallBalanceTokens }] = useSmallBalanceTokenListAtom()
  const [map] = useTokenListMapAtom()
  const [aggregateMap] = useAggregateTokensMapAtom()
  const values = { ...map, ...aggregateMap }
  // The small balances are checked along with the main list, since a missing price in either
  // leaves the total short.
  const isWhole = !hasUnpriced({ tokens: [...tokens, ...smallBalanceTokens], map: values })
  // With no price at all there is no total to qualify, and AccountValue has its own text for that.
  if (isWhole || hasNoPrices(Object.values(values))) return null
  return (
    <SizableText size="$bodySm" color="$textSubdued" textAlign="center">
      {formatMessage({ id: ETranslations.wallet_total_without_unpriced })}
    </SizableText>
  )
}

/**
 * Goes through four cases in order: a skeleton, a text that no prices are known, a dash for an
 * unknown worth, and the sum.
 */
function AccountValue() {
  const { formatMessage } = useIntl()
  const [{ worth, initialized }] = useAccountWorthAtom()
  const [{ initialized: hasLoaded }] = useTokenListStateAtom()
  const [values] = useAllTokenListMapAtom()
  const [silentNetworks] = useSilentNetworksAtom()
  // Either flag ends the skeleton. If the token list has loaded but the worth has not, the dash is
  // shown.
  if (!initialized && !hasLoaded) return <Skeleton.Heading4Xl />
  if (initialized && hasNoPrices(Object.values(values))) {
    return (
      <SizableText
        size="$bodyLgMedium"
        color="$textSubdued"
        textAlign="center"
        flexShrink={1}
        testID="account-value"
      >
        {formatMessage({ id: ETranslations.wallet_no_prices })}
      </SizableText>
    )
  }
  // Without any answer nobody knows, nor where all that is there may lie on a network that is silent.
  const isUnknown = !initialized || (silentNetworks.length > 0 && Object.keys(values).length === 0)
  // With no token known, one silent network is enough for the dash. If none is silent, an empty
  // worth adds up to 0 and is shown as that.
  const value = isUnknown ? '-' : sumWorth(worth).toFixed()
  return (
    <Currency
      size="$heading4xl"
      fontSize={fitTotal(value, 80)}
      numberOfLines={1}
      hideValue
      testID="account-value"
    >
      {value}
    </Currency>
  )
}

/** What the account is worth. */
export function HomeOverviewContainer() {
  useSaveAccountValue()
  return (
    <YStack alignItems="center" $gtSm={{ alignItems: 'flex-start' }}>
      <XStack alignItems="center" minHeight="$10" maxWidth="100%">
        {/* As much room as the button takes, so that the amount stands in the middle. */}
        <Stack width="$10" flexShrink={1} $gtSm={{ display: 'none' }} />
        <AccountValue />
        <Stack width="$2" />
        <HideAmountsButton />
      </XStack>
      <Stack height="$5">
        <ValueChange />
      </Stack>
      {/* It comes late, and would push down the buttons beneath. */}
      <Stack minHeight="$4" mb="$-2.5">
        <UnpricedNote />
      </Stack>
    </YStack>
  )
}
