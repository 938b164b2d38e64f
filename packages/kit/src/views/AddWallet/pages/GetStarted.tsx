/*
 * Welcomes the user and leads to the choice between creating and importing a wallet. The button
 * and the terms sit in the footer, apart from the art and the text in the body. The one thing it
 * loads is whether the onboarding was done before, which decides about the back button.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, SizableText } from '@components/index'
import { OnboardingLayout } from '@kit/components/OnboardingLayout/OnboardingLayout'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import { EOnboardingPagesV2, type OnboardingPagesV2ParamList } from '@shared/routes'
import { WelcomeArt } from '../components/GetStarted/WelcomeArt'
import { TermsAndPrivacy } from '../components/TermsAndPrivacy'

export default function GetStarted() {
  const intl = useIntl()
  const navigation = useAppNavigation<OnboardingPagesV2ParamList>()
  // Empty until the answer is there, and the page treats that like "not done": the back button is
  // missing at first and appears once a finished onboarding is known. The other way round, a new
  // user would briefly see a way back that leads nowhere. The empty dependency list keeps it to
  // one request for each mount.
  const { result } = usePromiseResult(() => backgroundApiProxy.serviceOnboarding.isOnboardingDone(), [])
  return (
    <OnboardingLayout>
      {/* Without a wallet there is nothing to go back to. */}
      <OnboardingLayout.Header showBackButton={result?.isOnboardingDone ?? false} showLanguageSelector />
      <OnboardingLayout.Body
        footer={
          <>
            <Button
              variant="primary"
              size="large"
              onPress={() => navigation.push(EOnboardingPagesV2.CreateOrImportWallet)}
            >
              {intl.formatMessage({ id: ETranslations.onboarding_get_started })}
            </Button>
            <TermsAndPrivacy />
          </>
        }
      >
        <WelcomeArt />
        <SizableText role="heading" aria-level={1} size="$heading3xl" textAlign="center">
          {intl.formatMessage({ id: ETranslations.onboarding_welcome_title })}
        </SizableText>
        <SizableText size="$bodyLg" color="$textSubdued" textAlign="center" mt="$2" mb="$5">
          {intl.formatMessage({ id: ETranslations.onboarding_welcome_desc })}
        </SizableText>
      </OnboardingLayout.Body>
    </OnboardingLayout>
  )
}
