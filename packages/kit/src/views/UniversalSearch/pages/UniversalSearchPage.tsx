/*
 * Shows the search as a page of its own and decides where its market results lead. A token goes to
 * the detail page by network and address, through `useToDetailPage`; a coin is pushed by its
 * CoinGecko id as the next page of the search's own routes. The default export is what the lazy
 * import in the route table relies on.
 */
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useToDetailPage } from '@kit/hooks/useToDetailPage'
import { EEnterWay } from '@shared/enums/enterWay'
import { ETranslations } from '@shared/locale/ETranslations'
import { EUniversalSearchPages, type UniversalSearchParamList } from '@shared/routes'
import { UniversalSearchWithProvider } from '../UniversalSearchWithProvider'

export default function UniversalSearchPage() {
  const { formatMessage } = useIntl()
  // The page can be opened without params; `filterTypes` is then passed on as undefined, which
  // leaves the choice of kinds to the search.
  const { params } = useAppRoute<UniversalSearchParamList, EUniversalSearchPages.UniversalSearch>()
  const navigation = useAppNavigation<UniversalSearchParamList>()
  const openToken = useToDetailPage({ from: EEnterWay.Search, useRootNavigation: true })
  return (
    <Page>
      <Page.Header title={formatMessage({ id: ETranslations.explore_search_placeholder })} />
      <Page.Body>
        <UniversalSearchWithProvider
          filterTypes={params?.filterTypes}
          openMarketToken={({ networkId, address, isNative }) =>
            openToken({ networkId, tokenAddress: address, isNative })
          }
          openMarketCoin={({ coingeckoId: token }) =>
            navigation.push(EUniversalSearchPages.MarketDetail, { token })
          }
        />
      </Page.Body>
    </Page>
  )
}
