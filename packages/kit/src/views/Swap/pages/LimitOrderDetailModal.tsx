/*
 * Shows one limit order as a modal page. The route supplies both the order's id and the name of
 * the swap store that the content works with. SwapAccounts and SwapProviderMirror wrap the whole
 * page, so the header and the detail share the same accounts and store.
 */
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { SwapProviderMirror } from '@kit/states/jotai/contexts/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalSwapRoutes, ModalSwapParamList } from '@shared/routes/modals/EModalSwapRoutes'
import { LimitOrderDetail } from '../limit/LimitOrderDetail'
import { SwapAccounts } from './SwapAccounts'

export default function LimitOrderDetailModalWithAllProvider() {
  const { formatMessage } = useIntl()
  const { params } = useAppRoute<ModalSwapParamList, EModalSwapRoutes.LimitOrderDetail>()
  return (
    <SwapAccounts>
      <SwapProviderMirror storeName={params.storeName}>
        <Page scrollEnabled>
          <Page.Header title={formatMessage({ id: ETranslations.limit_order_detail_title })} />
          <LimitOrderDetail orderId={params.orderId} />
        </Page>
      </SwapProviderMirror>
    </SwapAccounts>
  )
}
