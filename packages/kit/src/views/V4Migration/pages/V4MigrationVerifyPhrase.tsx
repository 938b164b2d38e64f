/*
 * Connects the shared PhraseCheckView to the migration's route. Passing the check marks the wallet
 * as backed up, and going back pops to the phrase.
 */
import { PhraseCheckView } from '@kit/components/RecoveryPhrase/PhraseCheckView'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useCloseWithoutSecret } from '@kit/hooks/useCloseWithoutSecret'
import type { EOnboardingPages, OnboardingPagesParamList } from '@shared/routes'
import { useMarkBackedUp } from '../hooks/useMarkBackedUp'

export default function V4MigrationVerifyPhrase() {
  const navigation = useAppNavigation()
  const { params } = useAppRoute<OnboardingPagesParamList, EOnboardingPages.VerifyRecoverPhrase>()
  // The wallet id is the backup id for a phrase. Without params it is undefined.
  const markBackedUp = useMarkBackedUp(params?.walletId)
  useCloseWithoutSecret(params?.mnemonicHandle)
  return (
    <PhraseCheckView
      mnemonicHandle={params?.mnemonicHandle}
      onPassed={markBackedUp}
      onBack={() => navigation.pop()}
    />
  )
}
