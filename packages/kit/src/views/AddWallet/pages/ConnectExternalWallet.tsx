/*
 * Puts a title and an explanation around the choice of external wallets. The account selector's
 * provider encloses the whole page, so ConnectWallet runs within the context of the home page's
 * selector.
 */
import { useIntl } from 'react-intl'
import { SizableText } from '@components/index'
import { OnboardingLayout } from '@kit/components/OnboardingLayout/OnboardingLayout'
import { ConnectWallet } from '@kit/components/WebDapp/ConnectWallet'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EOnboardingPagesV2, OnboardingPagesV2ParamList } from '@shared/routes'

export default function ConnectExternalWallet() {
  const { formatMessage } = useIntl()
  // The params are spread into ConnectWallet, so whatever the route is given arrives there as a
  // prop. The page for adding an existing wallet opens this one with IMPL_EVM, which thus decides
  // the impl.
  const { params } = useAppRoute<OnboardingPagesV2ParamList, EOnboardingPagesV2.ConnectExternalWallet>()
  return (
    <HomeAccountSelectorProviderMirror>
      <OnboardingLayout>
        <OnboardingLayout.Header title={formatMessage({ id: ETranslations.external_wallet_title })} />
        <OnboardingLayout.Body constrained={false}>
          <SizableText size="$bodyLg" color="$textSubdued" mb="$5">
            {formatMessage({ id: ETranslations.external_wallet_explained })}
          </SizableText>
          <ConnectWallet {...params} />
        </OnboardingLayout.Body>
      </OnboardingLayout>
    </HomeAccountSelectorProviderMirror>
  )
}
