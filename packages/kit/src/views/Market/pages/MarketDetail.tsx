import { Page } from '@components/index'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { ETabMarketRoutes, TabMarketParamList } from '@shared/routes'
import { MarketDetailV1 } from '../MarketDetailV1/MarketDetailV1'
import { MarketDetailPage } from '../MarketDetailV2/MarketDetailPage'

/** Of a coin by the market's own id, or of a token of a network. */
export default function MarketDetail() {
  const { params } = useAppRoute<TabMarketParamList, ETabMarketRoutes.MarketDetail>()
  if ('networkId' in params) return <MarketDetailPage {...params} />
  return (
    <Page scrollEnabled>
      <MarketDetailV1 key={params.token} coinGeckoId={params.token} />
    </Page>
  )
}
