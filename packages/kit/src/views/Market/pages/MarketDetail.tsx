import { useSettingsPersistAtom } from '@background/states/atoms'
import { Page } from '@components/index'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { ETabMarketRoutes, TabMarketParamList } from '@shared/routes'
import { MarketDetailV1 } from '../MarketDetailV1/MarketDetailV1'
import { MarketDetailPage } from '../MarketDetailV2/MarketDetailPage'

/** Of a coin by the market's own id, or of a token of a network. */
export default function MarketDetail() {
  const { params } = useAppRoute<TabMarketParamList, ETabMarketRoutes.MarketDetail>()
  const [{ currencyInfo }] = useSettingsPersistAtom()
  if ('networkId' in params) return <MarketDetailPage {...params} />
  return (
    <Page scrollEnabled>
      {/* Figures in one currency never stand under the sign of another. */}
      <MarketDetailV1 key={`${currencyInfo.id} ${params.token}`} coinGeckoId={params.token} />
    </Page>
  )
}
