/*
 * Sets up the surroundings of the buy and sell pages from the route's parameters. The order of
 * nesting matters: the token data container reads the home token list, and the content inside
 * throws without that container.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { HomeTokenListProviderMirror } from '@kit/states/jotai/contexts/tokenList'
import type { EModalFiatCryptoRoutes, ModalFiatCryptoParamList } from '@shared/routes'
import type { FiatOrderType } from '@shared/types/fiatCrypto'
import { SellOrBuy } from './SellOrBuy'
import { TokenDataContainer } from './TokenDataContainer'

/**
 * Either route may have opened the page. The parameters are read alike, and the direction comes
 * from the type prop.
 */
type Route = EModalFiatCryptoRoutes.BuyModal | EModalFiatCryptoRoutes.SellModal

/** Coins for money or the other way round, with the account on the home page unless another is named. */
export function FiatCryptoPage({ title, type }: { title: string; type: FiatOrderType }) {
  const { networkId, accountId, tokens, map } = useAppRoute<ModalFiatCryptoParamList, Route>().params
  return (
    <HomeAccountSelectorProviderMirror>
      <HomeTokenListProviderMirror>
        <TokenDataContainer networkId={networkId} initialTokens={tokens} initialMap={map}>
          <SellOrBuy {...{ title, type, networkId, accountId }} />
        </TokenDataContainer>
      </HomeTokenListProviderMirror>
    </HomeAccountSelectorProviderMirror>
  )
}
