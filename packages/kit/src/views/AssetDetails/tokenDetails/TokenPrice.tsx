/*
 * Shows a token's price and its change over 24 hours in one row, which becomes a button if the
 * token's network is among those that the market service lists. Until that list is there the row
 * is plain, so the price doesn't wait for it.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Icon, listItemPressStyle, SizableText, XStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { PriceChange } from '@kit/components/PriceChange/PriceChange'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalMarketRoutes, EModalRoutes } from '@shared/routes'
import type { AccountToken } from '@shared/types/serverToken'

/**
 * Stands outside the component because it needs nothing from the props, which is why the empty
 * dependency list below is enough.
 */
const listMarkets = async () => {
  const { data } = await backgroundApiProxy.serviceMarketV2.fetchMarketBasicConfig()
  return data.networkList.map(({ networkId }) => networkId)
}

type TokenPriceProps = {
  token: Pick<AccountToken, 'networkId' | 'address'>
  price: string
  price24h: number
}

/** Where the token's network has a market, more about its price is a press away. */
export function TokenPrice({ token: { networkId, address }, price, price24h }: TokenPriceProps) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  // An error gives undefined, as loading does, and the default turns both into an empty list. A
  // failed request thus costs the way to the market, not the price.
  const { result: markets = [] } = usePromiseResult(listMarkets, [], { undefinedResultIfError: true })
  const openMarket = () =>
    navigation.pushModal(EModalRoutes.MarketModal, {
      screen: EModalMarketRoutes.MarketDetailV2,
      params: { network: networkId, tokenAddress: address },
    })
  // Governs the press handler, the button role and the chevron together, so the row doesn't look
  // pressable when it isn't.
  const hasMarket = markets.includes(networkId)
  return (
    <XStack
      alignItems="center"
      gap="$2"
      py="$3"
      px="$4"
      borderRadius="$3"
      bg="$bgSubdued"
      $xs={{ flexWrap: 'wrap' }}
      {...(hasMarket && { ...listItemPressStyle, role: 'button', onPress: openMarket })}
    >
      <SizableText size="$bodyMd" color="$textSubdued" flex={1} minWidth="min-content">
        {formatMessage({ id: ETranslations.global_price })}
      </SizableText>
      <Currency size="$bodyMdMedium" formatter="price">
        {price}
      </Currency>
      <PriceChange size="$bodyMdMedium">{price24h}</PriceChange>
      {hasMarket && <Icon name="ChevronRightSmallOutline" size="$5" color="$iconSubdued" mr="$-1" />}
    </XStack>
  )
}
