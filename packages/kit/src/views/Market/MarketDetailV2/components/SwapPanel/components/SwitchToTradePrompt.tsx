import { useIntl } from 'react-intl'
import { listItemPressStyle, SizableText, XStack } from '@components/index'
import { useMarketTradeActions } from '@kit/hooks/marketTrade/useMarketTradeActions'
import { ETranslations } from '@shared/locale/ETranslations'

/** Leads to the form that swaps any pair. */
export function SwitchToTradePrompt({ onTradePress }: { onTradePress?: () => void }) {
  const { formatMessage } = useIntl()
  const { onSwap } = useMarketTradeActions(null)
  return (
    <XStack
      role="button"
      alignItems="center"
      justifyContent="center"
      flexWrap="wrap"
      gap="$1"
      minHeight={44}
      mt="$2"
      px="$4"
      borderRadius="$2"
      {...listItemPressStyle}
      onPress={() => {
        onSwap()
        onTradePress?.()
      }}
    >
      <SizableText size="$bodyMd" color="$textSubdued">
        {formatMessage({ id: ETranslations.dexmarket_switch_to_trade })}
      </SizableText>
      <SizableText size="$bodyMdMedium">{formatMessage({ id: ETranslations.global_trade })}</SizableText>
    </XStack>
  )
}
