import { useIntl } from 'react-intl'
import { NumberSizeableText, SizableText, Skeleton, Stack, XStack, YStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { HideAmountsButton } from '@kit/components/HideAmountsButton/HideAmountsButton'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { useAccountWorthAtom } from '@kit/states/jotai/contexts/accountOverview'
import {
  useAggregateTokensMapAtom,
  useAllTokenListMapAtom,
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
  const change = getValueChange({ tokens, map: { ...map, ...aggregateMap } })
  if (!change) return null
  const { changeColor: color, showPlusMinusSigns } = getTokenPriceChangeStyle({ priceChange: change.amount })
  return (
    <XStack gap="$1.5">
      <NumberSizeableTextWrapper size="$bodyMdMedium" color={color} hideValue>
        {writeValueChange({ amount: change.amount, currency })}
      </NumberSizeableTextWrapper>
      <NumberSizeableText
        size="$bodyMdMedium"
        color={color}
        formatter="priceChange"
        formatterOptions={{ showPlusMinusSigns }}
      >
        {change.percent.toFixed()}
      </NumberSizeableText>
    </XStack>
  )
}

function AccountValue() {
  const { formatMessage } = useIntl()
  const [{ worth, initialized }] = useAccountWorthAtom()
  const [{ initialized: hasLoaded }] = useTokenListStateAtom()
  const [values] = useAllTokenListMapAtom()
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
  return (
    <Currency size="$heading4xl" numberOfLines={1} hideValue testID="account-value">
      {/* Without any answer nobody knows. */}
      {initialized ? sumWorth(worth).toFixed() : '-'}
    </Currency>
  )
}

/** What the account is worth. */
export function HomeOverviewContainer() {
  useSaveAccountValue()
  return (
    <YStack alignItems="center" $gtSm={{ alignItems: 'flex-start' }}>
      {/* As much room as the button takes, so that the amount stands in the middle. */}
      <XStack alignItems="center" gap="$2" pl="$10" maxWidth="100%" $xs={{ pl: 0 }} $gtSm={{ pl: 0 }}>
        <AccountValue />
        <HideAmountsButton />
      </XStack>
      <Stack height="$5">
        <ValueChange />
      </Stack>
    </YStack>
  )
}
