/*
 * Hands the route's params unchanged to HistoryDetailsView and adds the scrolling page around it,
 * padded at the bottom but not at the sides.
 */
import { Page } from '@components/index'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { EModalAssetDetailRoutes, ModalAssetDetailParamList } from '@shared/routes'
import { HistoryDetailsView } from '../historyDetails/HistoryDetailsView'

export default function HistoryDetails() {
  const { params } = useAppRoute<ModalAssetDetailParamList, EModalAssetDetailRoutes.HistoryDetails>()
  return (
    <Page scrollEnabled>
      <Page.Body pb="$5">
        <HistoryDetailsView params={params} />
      </Page.Body>
    </Page>
  )
}
