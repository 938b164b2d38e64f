/*
 * Leads from an offer to an order in one of two ways: a single coin opens the order form at once,
 * several are listed first. Choosing from the list pushes the same kind of page again with just
 * that coin, and the token data container then narrows the offer to it, so the second page arrives
 * at the form. Loading and an empty offer are dealt with before either.
 */
import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { Empty, Page } from '@components/index'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalFiatCryptoRoutes, type ModalFiatCryptoParamList } from '@shared/routes'
import type { FiatOrderType, FiatToken } from '@shared/types/fiatCrypto'
import { FiatOrderForm } from '../order/FiatOrderForm'
import { NetworkContainer } from './NetworkContainer'
import { useTokenData } from './TokenDataContainer'
import { TokenList } from './TokenList'

type SellOrBuyProps = { title: string; type: FiatOrderType; networkId: string; accountId?: string }

function Content({ type, networkId, accountId }: Omit<SellOrBuyProps, 'title'>) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalFiatCryptoParamList>()
  const { offer, isLoading, reload } = useTokenData()
  const isBuying = type === 'buy'
  // A coin may be open to one direction only, so the number of items, and with it the choice
  // between form and list, can differ between buying and selling.
  const items = useMemo(
    () => offer?.tokens.filter(({ canBuy, canSell }) => (isBuying ? canBuy : canSell)) ?? [],
    [offer, isBuying],
  )
  // Covers a failed request as well as a running one; the retry runs the same request again.
  if (!offer) return <PageLoading isLoading={isLoading} onRetry={reload} />
  if (items.length === 0) {
    const id = isBuying ? ETranslations.fiat_nothing_to_buy : ETranslations.fiat_nothing_to_sell
    return <Empty icon="CoinsOutline" title={formatMessage({ id })} />
  }
  // The account id belongs to the network of the route. For a coin on another network it is left
  // out, so the form isn't given an account of the wrong network.
  const ownerOn = (token: FiatToken) => (token.networkId === networkId ? accountId : undefined)
  if (items.length === 1) {
    const [token] = items
    return <FiatOrderForm {...{ type, token }} provider={offer.provider} givenAccountId={ownerOn(token)} />
  }
  const { BuyModal, SellModal } = EModalFiatCryptoRoutes
  // Ten coins on two networks ask for two ids, not ten.
  return (
    <NetworkContainer networkIds={[...new Set(items.map((token) => token.networkId))]}>
      <TokenList
        items={items}
        onPress={(token) =>
          navigation.push(isBuying ? BuyModal : SellModal, {
            networkId: token.networkId,
            accountId: ownerOn(token),
            tokens: [token],
          })
        }
      />
    </NetworkContainer>
  )
}

/** Lets the user choose among what is on offer, and leads to the provider's page. */
export function SellOrBuy({ title, ...props }: SellOrBuyProps) {
  return (
    <Page scrollEnabled={false}>
      <Page.Header title={title} />
      <Page.Body>
        <Content {...props} />
      </Page.Body>
    </Page>
  )
}
