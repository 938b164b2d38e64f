/*
 * Shows the phrase that belongs to the handle in the route params. Once the user reports having
 * written it down, the verification page opens with the same params, so the handle moves along and
 * the phrase itself is never read here.
 */
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { PhraseView } from '@kit/components/RecoveryPhrase/PhraseView'
import { useCloseWhenLeft } from '@kit/hooks/useCloseWhenLeft'
import { useCloseWithoutSecret } from '@kit/hooks/useCloseWithoutSecret'
import { EOnboardingPages, type ManualBackupParamList } from '@shared/routes'

export default function RecoveryPhrase() {
  const navigation = useAppNavigation<ManualBackupParamList>()
  const { params } = useAppRoute<ManualBackupParamList, EOnboardingPages.RecoveryPhrase>()
  useCloseWithoutSecret(params?.mnemonicHandle)
  useCloseWhenLeft()
  return (
    <PhraseView
      mnemonicHandle={params?.mnemonicHandle}
      onWrittenDown={() => navigation.push(EOnboardingPages.VerifyRecoverPhrase, params)}
    />
  )
}
