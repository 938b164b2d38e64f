import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { ConnectWallet } from '@kit/components/WebDapp/ConnectWallet'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EOnboardingPages, OnboardingPagesParamList } from '@shared/routes'

export default function ConnectWalletPage() {
  const { formatMessage } = useIntl()
  const { params } = useAppRoute<OnboardingPagesParamList, EOnboardingPages.ConnectWallet>()
  return (
    <HomeAccountSelectorProviderMirror>
      <Page scrollEnabled>
        <Page.Header title={formatMessage({ id: ETranslations.global_select_wallet })} />
        <Page.Body p="$5">
          <ConnectWallet {...params} />
        </Page.Body>
      </Page>
    </HomeAccountSelectorProviderMirror>
  )
}
