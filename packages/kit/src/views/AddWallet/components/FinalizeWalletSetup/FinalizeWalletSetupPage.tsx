import { Page, Stack } from '@components/index'
import { OnboardingLayout } from '@kit/components/OnboardingLayout/OnboardingLayout'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useCloseWithoutSecret } from '@kit/hooks/useCloseWithoutSecret'
import { ERootRoutes, type EOnboardingPagesV2, type OnboardingPagesV2ParamList } from '@shared/routes'
import { MatrixBackground } from './MatrixBackground'
import { SetupFailure } from './SetupFailure'
import { SetupProgress } from './SetupProgress'
import { useShownStep } from './useShownStep'
import { useWalletSetup } from './useWalletSetup'

export function FinalizeWalletSetupPage() {
  const navigation = useAppNavigation()
  const { params } = useAppRoute<OnboardingPagesV2ParamList, EOnboardingPagesV2.FinalizeWalletSetup>()
  useCloseWithoutSecret(params && 'mnemonicHandle' in params ? params.mnemonicHandle : undefined)
  const { error, retry, hasPassphrases } = useWalletSetup(params)
  const { step, progress } = useShownStep({
    onReady: () => navigation.navigate(ERootRoutes.Main, undefined, { pop: true }),
  })

  return (
    <OnboardingLayout>
      {error === undefined && (
        <Stack position="absolute" inset={0} overflow="hidden" opacity={0.06}>
          <MatrixBackground lineCount={60} />
        </Stack>
      )}
      <OnboardingLayout.Header showBackButton={error !== undefined} />
      <Page.Header disableClose={error === undefined} />
      <OnboardingLayout.Body>
        {error === undefined ? (
          <SetupProgress step={step} progress={progress} />
        ) : (
          <SetupFailure
            error={error}
            onRetry={() => retry()}
            onUseStandard={hasPassphrases ? () => retry({ isStandardOnly: true }) : undefined}
          />
        )}
      </OnboardingLayout.Body>
    </OnboardingLayout>
  )
}
