/*
 * Connects the shared PhraseView to the migration's route. The phrase arrives as a handle, and
 * once it is written down the same params go on to the verify page, which needs both the handle
 * and the walletId.
 */
import { PhraseView } from '@kit/components/RecoveryPhrase/PhraseView'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useCloseWithoutSecret } from '@kit/hooks/useCloseWithoutSecret'
import { EOnboardingPages, type OnboardingPagesParamList } from '@shared/routes'

export default function V4MigrationRecoveryPhrase() {
  const navigation = useAppNavigation<OnboardingPagesParamList>()
  const { params } = useAppRoute<OnboardingPagesParamList, EOnboardingPages.RecoveryPhrase>()
  useCloseWithoutSecret(params?.mnemonicHandle)
  return (
    <PhraseView
      mnemonicHandle={params?.mnemonicHandle}
      onWrittenDown={() => navigation.push(EOnboardingPages.VerifyRecoverPhrase, params)}
    />
  )
}
