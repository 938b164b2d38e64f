import { PhraseView } from '@kit/components/RecoveryPhrase/PhraseView'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useCloseWithoutSecret } from '@kit/hooks/useCloseWithoutSecret'
import { EOnboardingPagesV2, type OnboardingPagesV2ParamList } from '@shared/routes'

export default function ShowRecoveryPhrase() {
  const navigation = useAppNavigation<OnboardingPagesV2ParamList>()
  const { params } = useAppRoute<OnboardingPagesV2ParamList, EOnboardingPagesV2.ShowRecoveryPhrase>()
  useCloseWithoutSecret(params?.mnemonicHandle)
  return (
    <PhraseView
      mnemonicHandle={params?.mnemonicHandle}
      onWrittenDown={() => navigation.push(EOnboardingPagesV2.VerifyRecoveryPhrase, params)}
    />
  )
}
