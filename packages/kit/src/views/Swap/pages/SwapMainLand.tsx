import { useIntl } from 'react-intl'
import { EPageType, Page } from '@components/index'
import { AccountSelectorProviderMirror } from '@kit/components/AccountSelector'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalSwapRoutes, ModalSwapParamList } from '@shared/routes/modals/EModalSwapRoutes'
import { SwapMainLandWithPageType } from '../form/SwapMainLandWithPageType'

const slots = [0, 1]
const config = { sceneName: EAccountSelectorSceneName.swap, sceneUrl: '' }

export default function SwapMainLand() {
  const { formatMessage } = useIntl()
  const { params } = useAppRoute<ModalSwapParamList, EModalSwapRoutes.SwapMainLand>()
  return (
    <AccountSelectorProviderMirror config={config} enabledNum={slots}>
      <Page scrollEnabled>
        <Page.Header title={formatMessage({ id: ETranslations.swap_page_swap })} />
        <SwapMainLandWithPageType {...params} pageType={EPageType.modal} />
      </Page>
    </AccountSelectorProviderMirror>
  )
}
