/*
 * Opens the swap form for a coin given only by its CoinGecko id. The coin's market detail is
 * fetched first and turned into a pair, whose fields become the form's props. Until there is a
 * pair, the page shows PageLoading, which can run the fetch again.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EPageType, Page } from '@components/index'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { fetchSwapPair } from '@kit/hooks/marketTrade/fetchSwapPair'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalSwapRoutes, ModalSwapParamList } from '@shared/routes/modals/EModalSwapRoutes'
import { SwapMainLandWithPageType } from '../form/SwapMainLandWithPageType'
import { SwapAccounts } from './SwapAccounts'

/** The swap form for a coin that the market knows. */
export default function SwapLazyMarketModal() {
  const { formatMessage } = useIntl()
  const { coinGeckoId } = useAppRoute<ModalSwapParamList, EModalSwapRoutes.SwapLazyMarketModal>().params
  // An error leaves the result undefined, just as before the first load, so both cases end up at
  // PageLoading, and isLoading tells them apart. A new coinGeckoId starts another fetch.
  const {
    result: pair,
    isLoading,
    run,
  } = usePromiseResult(
    async () => fetchSwapPair(await backgroundApiProxy.serviceMarket.fetchMarketTokenDetail(coinGeckoId)),
    [coinGeckoId],
    { watchLoading: true, undefinedResultIfError: true },
  )
  return (
    <SwapAccounts>
      <Page scrollEnabled>
        <Page.Header title={formatMessage({ id: ETranslations.swap_page_swap })} />
        {pair ? (
          <SwapMainLandWithPageType {...pair} pageType={EPageType.modal} />
        ) : (
          <PageLoading isLoading={isLoading} onRetry={run} />
        )}
      </Page>
    </SwapAccounts>
  )
}
