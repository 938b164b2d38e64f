import { useIntl } from 'react-intl'
import { useSettingsValuePersistAtom } from '@background/states/atoms'
import { IconButton, NumberSizeableText, Skeleton, XStack, YStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { useAccountWorthAtom } from '@kit/states/jotai/contexts/accountOverview'
import {
  useAggregateTokensMapAtom,
  useTokenListAtom,
  useTokenListMapAtom,
} from '@kit/states/jotai/contexts/tokenList'
import { ETranslations } from '@shared/locale/ETranslations'
import { getTokenPriceChangeStyle } from '@shared/tokens/getTokenPriceChangeStyle'
import { getValueChange } from './getValueChange'
import { sumWorth } from './sumWorth'
import { useSaveAccountValue } from './useSaveAccountValue'

function HideAmountsButton() {
  const intl = useIntl()
  const [{ hideValue }, setSettings] = useSettingsValuePersistAtom()
  return (
    <IconButton
      icon={hideValue ? 'EyeOffOutline' : 'EyeOutline'}
      title={intl.formatMessage({
        id: hideValue ? ETranslations.wallet_show_amounts : ETranslations.wallet_hide_amounts,
      })}
      variant="tertiary"
      size="small"
      onPress={() => setSettings({ hideValue: !hideValue })}
    />
  )
}

/** Of the last day. */
function ValueChange() {
  const [{ tokens }] = useTokenListAtom()
  const [map] = useTokenListMapAtom()
  const [aggregateMap] = useAggregateTokensMapAtom()
  const change = getValueChange({ tokens, map: { ...map, ...aggregateMap } })
  if (!change) return null
  const { changeColor: color, showPlusMinusSigns } = getTokenPriceChangeStyle({ priceChange: change.amount })
  const formatterOptions = { showPlusMinusSigns }
  return (
    <XStack gap="$1.5">
      <Currency size="$bodyMdMedium" color={color} formatterOptions={formatterOptions} hideValue>
        {change.amount.toFixed()}
      </Currency>
      <NumberSizeableText
        size="$bodyMdMedium"
        color={color}
        formatter="priceChange"
        formatterOptions={formatterOptions}
      >
        {change.percent.toFixed()}
      </NumberSizeableText>
    </XStack>
  )
}

/** What the account is worth. */
export function HomeOverviewContainer() {
  const [{ worth, initialized }] = useAccountWorthAtom()
  useSaveAccountValue()
  return (
    <YStack alignItems="center" justifyContent="center" minHeight="$18" $gtSm={{ alignItems: 'flex-start' }}>
      {/* As much room as the button takes, so that the amount stands in the middle. */}
      <XStack alignItems="center" gap="$2" pl="$10" $gtSm={{ pl: 0 }}>
        {initialized ? (
          <Currency size="$heading4xl" numberOfLines={1} hideValue testID="account-value">
            {sumWorth(worth).toFixed()}
          </Currency>
        ) : (
          <Skeleton.Heading4Xl />
        )}
        <HideAmountsButton />
      </XStack>
      <ValueChange />
    </YStack>
  )
}
