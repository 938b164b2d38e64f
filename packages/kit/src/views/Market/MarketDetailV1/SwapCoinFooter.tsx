import { useIntl } from 'react-intl'
import { Button, Page, XStack } from '@components/index'
import { useLazyMarketTradeActions } from '@kit/hooks/marketTrade/useLazyMarketTradeActions'
import { useMarketTradeActions } from '@kit/hooks/marketTrade/useMarketTradeActions'
import { ETranslations } from '@shared/locale/ETranslations'
import type { MarketCoinDetail } from './TokenDetailHeader'

/** Leads to the forms in which the coin is swapped and, where somebody takes money for it, bought and sold. */
export function SwapCoinFooter({ coinGeckoId, coin }: { coinGeckoId: string; coin: MarketCoinDetail }) {
  const { formatMessage } = useIntl()
  const { onSwapLazyModal } = useLazyMarketTradeActions(coinGeckoId)
  const { onBuy, onSell } = useMarketTradeActions(coin)
  const actions = [
    { id: ETranslations.global_buy, onPress: onBuy },
    { id: ETranslations.global_cash_out, onPress: onSell },
    { id: ETranslations.global_swap, onPress: onSwapLazyModal, variant: 'primary' },
  ] as const
  return (
    <Page.Footer>
      <XStack flexWrap="wrap" gap="$2.5" px="$5" py="$3" bg="$bgApp" $xs={{ gap: '$1', px: '$2' }}>
        {actions.map(
          ({ id, onPress, ...look }) =>
            onPress && (
              <Button
                key={id}
                size="large"
                flexGrow={1}
                flexBasis={0}
                // No text reaches over its neighbour: the last button moves beneath the others before that.
                minWidth="min-content"
                px="$2"
                {...look}
                onPress={onPress}
              >
                {formatMessage({ id })}
              </Button>
            ),
        )}
      </XStack>
    </Page.Footer>
  )
}
