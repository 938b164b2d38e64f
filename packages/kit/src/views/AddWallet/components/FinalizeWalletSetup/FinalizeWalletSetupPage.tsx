/*
 * Runs one wallet set-up and shows how it goes. `useWalletSetup` does the work and holds its
 * error, while `useShownStep` turns the step events into a title and a bar. The error alone
 * decides between progress and failure, so a retry that clears it brings the progress back.
 * `goHome` serves both ends: the last step of a set-up, and a return to a visit that `OpenedOnce`
 * doesn't open again.
 */
import { Page, Stack } from '@components/index'
import { OnboardingLayout } from '@kit/components/OnboardingLayout/OnboardingLayout'
import { OpenedOnce } from '@kit/components/OpenedOnce/OpenedOnce'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import {
  ERootRoutes,
  type EOnboardingPagesV2,
  type FinalizeWalletSetupParams,
  type OnboardingPagesV2ParamList,
} from '@shared/routes'
import { MatrixBackground } from './MatrixBackground'
import { SetupFailure } from './SetupFailure'
import { SetupProgress } from './SetupProgress'
import { useShownStep } from './useShownStep'
import { useWalletSetup } from './useWalletSetup'

function WalletSetup({ params, onReady }: { params: FinalizeWalletSetupParams; onReady: () => void }) {
  const { error, retry, hasPassphrases } = useWalletSetup(params)
  const { step, progress } = useShownStep({ onReady })

  // Back and close are off as long as there is no error, so that nobody walks out while a wallet
  // is being made. A failure brings both back, next to the retry.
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

export function FinalizeWalletSetupPage() {
  const navigation = useAppNavigation()
  const { params } = useAppRoute<OnboardingPagesV2ParamList, EOnboardingPagesV2.FinalizeWalletSetup>()
  const goHome = () => navigation.navigate(ERootRoutes.Main, undefined, { pop: true })
  return (
    <OpenedOnce visit={params} onReturn={goHome}>
      <WalletSetup params={params} onReady={goHome} />
    </OpenedOnce>
  )
}
