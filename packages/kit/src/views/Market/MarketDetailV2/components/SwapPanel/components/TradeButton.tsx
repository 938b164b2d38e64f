import { useIntl } from 'react-intl'
import { Button, SizableText, YStack } from '@components/index'
import { AccountSelectorCreateAddressButton } from '@kit/components/AccountSelector'
import { useNetwork } from '@kit/hooks/useNetwork'
import { ETranslations } from '@shared/locale/ETranslations'
import type { MarketTrade } from '../hooks/useMarketTrade'
import { ApproveButton } from './ApproveButton'

const look = { variant: 'primary', size: 'large' } as const

/** Leads on, or says what is missing. */
export function TradeButton({ trade, onSent }: { trade: MarketTrade; onSent: () => void }) {
  const { formatMessage } = useIntl()
  const { networkId, isBuy, offer, obstacle, fromToken, toToken } = trade
  const network = useNetwork({ networkId })
  const say = (id: ETranslations, isLoading = false) => (
    <Button {...look} disabled loading={isLoading}>
      {formatMessage({ id }, { network: network?.name ?? '' })}
    </Button>
  )
  if (!trade.isAccountKnown) return say(isBuy ? ETranslations.global_buy : ETranslations.global_sell, true)
  if (obstacle === ETranslations.swap_page_button_no_address) {
    return (
      <YStack gap="$2">
        {say(obstacle)}
        <AccountSelectorCreateAddressButton num={0} networkId={networkId} size="large" />
      </YStack>
    )
  }
  if (obstacle) return say(obstacle)
  const { quote, refusal, isLoading } = offer
  if (isLoading) return say(ETranslations.swap_page_button_fetching_quotes, true)
  if (!quote || !fromToken || !toToken) {
    return (
      <YStack gap="$2">
        {refusal && (
          <SizableText role="status" size="$bodyMd" color="$textSubdued">
            {refusal}
          </SizableText>
        )}
        {say(ETranslations.swap_page_button_no_offers)}
      </YStack>
    )
  }
  if (offer.isWaiting) return say(ETranslations.global_waits_for_payment)
  if (quote.allowanceResult) {
    return <ApproveButton loading={trade.isApproving} onApprove={() => trade.approve(quote)} />
  }
  const take = async () => {
    if (await trade.trade(quote)) onSent()
  }
  return (
    <Button {...look} loading={trade.isBuilding} onPress={take}>
      {formatMessage({ id: isBuy ? ETranslations.global_buy : ETranslations.global_sell })}
    </Button>
  )
}
