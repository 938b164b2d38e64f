/*
 * Shows one past swap as a scrolling modal page with a translated title. It sets up no account or
 * store provider of its own.
 */
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalSwapRoutes, ModalSwapParamList } from '@shared/routes/modals/EModalSwapRoutes'
import { SwapHistoryDetail } from '../history/SwapHistoryDetail'

export default function SwapHistoryDetailPage() {
  const { formatMessage } = useIntl()
  // The params are spread into SwapHistoryDetail, so a param added to the route also becomes a
  // prop there.
  const { params } = useAppRoute<ModalSwapParamList, EModalSwapRoutes.SwapHistoryDetail>()
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.swap_history_detail_title })} />
      <SwapHistoryDetail {...params} />
    </Page>
  )
}
