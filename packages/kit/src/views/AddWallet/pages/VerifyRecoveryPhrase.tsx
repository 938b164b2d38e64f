/*
 * Checks that the user has the phrase, then either returns to the main page or goes on to set up
 * the new wallet. Which of the two depends on the route's wallet id and handle.
 */
import { PhraseCheckView } from '@kit/components/RecoveryPhrase/PhraseCheckView'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useCloseWithoutSecret } from '@kit/hooks/useCloseWithoutSecret'
import { EOnboardingPagesV2, ERootRoutes, type OnboardingPagesV2ParamList } from '@shared/routes'

export default function VerifyRecoveryPhrase() {
  const navigation = useAppNavigation<OnboardingPagesV2ParamList>()
  const { params } = useAppRoute<OnboardingPagesV2ParamList, EOnboardingPagesV2.VerifyRecoveryPhrase>()
  const { mnemonicHandle, walletId } = params ?? {}
  useCloseWithoutSecret(mnemonicHandle)

  const finish = () => {
    // The phrase of a wallet that exists was only looked at.
    if (walletId !== undefined || !mnemonicHandle) {
      // Also the way out when there is no handle, since setup would have no phrase to work with.
      navigation.navigate(ERootRoutes.Main, undefined, { pop: true })
    } else {
      // Passing the check is what allows the wallet to be marked as backed up from the start.
      navigation.push(EOnboardingPagesV2.FinalizeWalletSetup, {
        mnemonicHandle,
        isWalletBackedUp: true,
        isNewPhrase: true,
      })
    }
  }
  return <PhraseCheckView mnemonicHandle={mnemonicHandle} onPassed={finish} onBack={navigation.pop} />
}
