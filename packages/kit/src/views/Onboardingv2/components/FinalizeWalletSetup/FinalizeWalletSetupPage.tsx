/*
 * Shows the last step of onboarding while a wallet is set up from the route's parameters.
 * `useWalletSetup` supplies the error, the retry and the wallet, while `useShownStep` supplies the
 * step on display and gets `goHome` to call when ready. As long as there is no error the page
 * offers no back button and can't be closed; an error brings both back along with the retry.
 */
import { useIntl } from 'react-intl'
import { Page, Stack, Toast } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { ETranslations } from '@shared/locale/ETranslations'
import { ERootRoutes, type EOnboardingPagesV2, type OnboardingPagesV2ParamList } from '@shared/routes'
import { OnboardingLayout } from '../OnboardingLayout/OnboardingLayout'
import { MatrixBackground } from './MatrixBackground'
import { SetupFailure } from './SetupFailure'
import { SetupProgress } from './SetupProgress'
import { useShownStep } from './useShownStep'
import { useWalletSetup } from './useWalletSetup'

export function FinalizeWalletSetupPage() {
  const intl = useIntl()
  const navigation = useAppNavigation()
  const { params } = useAppRoute<OnboardingPagesV2ParamList, EOnboardingPagesV2.FinalizeWalletSetup>()
  const { error, start, getWallet } = useWalletSetup(params)

  const goHome = async () => {
    // Leaves before the wallet is awaited, so the user isn't held up and the toast appears over
    // the main screen.
    navigation.navigate(ERootRoutes.Main, undefined, { pop: true })
    const created = await getWallet()
    // The toast is only for a wallet that already existed; a new one, or none, ends here silently.
    if (!created?.isOverrideWallet) return
    Toast.success({
      title: intl.formatMessage({ id: ETranslations.feedback_wallet_exists_title }),
      message: intl.formatMessage({ id: ETranslations.feedback_wallet_exists_desc }),
    })
  }
  const { step, progress } = useShownStep({ onReady: goHome })

  return (
    <OnboardingLayout>
      <Stack position="absolute" inset={0} overflow="hidden" opacity={0.06}>
        <MatrixBackground />
      </Stack>
      <OnboardingLayout.Header showBackButton={error !== undefined} />
      <Page.Header disableClose={error === undefined} />
      <OnboardingLayout.Body>
        {error === undefined ? (
          <SetupProgress step={step} progress={progress} />
        ) : (
          <SetupFailure error={error} onRetry={start} />
        )}
      </OnboardingLayout.Body>
    </OnboardingLayout>
  )
}
