import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { useLazyMarketTradeActions } from '@kit/hooks/marketTrade/useLazyMarketTradeActions'
import { ETranslations } from '@shared/locale/ETranslations'

/** Leads to the form in which the coin is bought. */
export function SwapCoinFooter({ coinGeckoId }: { coinGeckoId: string }) {
  const { formatMessage } = useIntl()
  const { onSwapLazyModal } = useLazyMarketTradeActions(coinGeckoId)
  return (
    <Page.Footer
      onConfirmText={formatMessage({ id: ETranslations.global_swap })}
      onConfirm={onSwapLazyModal}
    />
  )
}
