/*
 * Passes the route's parameters unchanged to the token page; the tab table and the modal table
 * both load this component.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { EModalMarketRoutes, ModalMarketParamList } from '@shared/routes'
import { MarketDetailPage } from '../MarketDetailV2/MarketDetailPage'

export default function MarketDetailV2() {
  const { params } = useAppRoute<ModalMarketParamList, EModalMarketRoutes.MarketDetailV2>()
  return <MarketDetailPage {...params} />
}
