/*
 * Shows a recovery phrase, for a new wallet or an existing one, and then leads to the page that
 * checks it. The phrase is passed along as a handle, and both pages get the same params.
 */
import { PhraseView } from '@kit/components/RecoveryPhrase/PhraseView'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useCloseWithoutSecret } from '@kit/hooks/useCloseWithoutSecret'
import { EOnboardingPagesV2, type OnboardingPagesV2ParamList } from '@shared/routes'
import { useEarlierWords } from '../components/useEarlierWords'

export default function ShowRecoveryPhrase() {
  const navigation = useAppNavigation<OnboardingPagesV2ParamList>()
  const { params } = useAppRoute<OnboardingPagesV2ParamList, EOnboardingPagesV2.ShowRecoveryPhrase>()
  const { mnemonicHandle, walletId } = params ?? {}
  useCloseWithoutSecret(mnemonicHandle)
  // A phrase without a wallet id belongs to no wallet yet. Only then does `useEarlierWords` get
  // the handle.
  const isNew = walletId === undefined
  const { hasEarlierWords, noteShown } = useEarlierWords(isNew ? mnemonicHandle : undefined)
  return (
    <PhraseView
      mnemonicHandle={mnemonicHandle}
      hasEarlierWords={hasEarlierWords}
      onReveal={noteShown}
      onWrittenDown={() => navigation.push(EOnboardingPagesV2.VerifyRecoveryPhrase, params)}
    />
  )
}
