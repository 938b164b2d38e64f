/*
 * Opens the swap form as a modal page, with the route's params as its starting props and the swap
 * accounts around it.
 */
import { useIntl } from 'react-intl'
import { EPageType, Page } from '@components/index'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalSwapRoutes, ModalSwapParamList } from '@shared/routes/modals/EModalSwapRoutes'
import { SwapMainLandWithPageType } from '../form/SwapMainLandWithPageType'
import { SwapAccounts } from './SwapAccounts'

export default function SwapMainLand() {
  const { formatMessage } = useIntl()
  // The params are spread before pageType, so the form is told it is a modal whatever the route
  // passes.
  const { params } = useAppRoute<ModalSwapParamList, EModalSwapRoutes.SwapMainLand>()
  return (
    <SwapAccounts>
      <Page scrollEnabled>
        <Page.Header title={formatMessage({ id: ETranslations.swap_page_swap })} />
        <SwapMainLandWithPageType {...params} pageType={EPageType.modal} />
      </Page>
    </SwapAccounts>
  )
}
