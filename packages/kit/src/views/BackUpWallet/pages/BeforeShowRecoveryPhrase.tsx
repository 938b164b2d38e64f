/*
 * Stands between choosing a wallet and seeing its phrase. Pressing the button in the reminder view
 * asks the background for the mnemonic, then opens the next page with a handle to it.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { PhraseReminderView } from '@kit/components/RecoveryPhrase/PhraseReminderView'
import { useKeepSecret } from '@kit/hooks/useKeepSecret'
import { useLogCreation } from '@kit/hooks/useLogCreation'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { EOnboardingPages, type ManualBackupParamList } from '@shared/routes'

/** The phrase of a wallet that exists is shown only to those who know the password. */
export default function BeforeShowRecoveryPhrase() {
  const navigation = useAppNavigation<ManualBackupParamList>()
  const { params } = useAppRoute<ManualBackupParamList, EOnboardingPages.BeforeShowRecoveryPhrase>()
  const keepSecret = useKeepSecret({ isShown: true })
  const logCreation = useLogCreation()

  const handleShowRecoveryPhrasePress = () =>
    tryWithToast(async () => {
      // Must resolve before the push: if it rejects, the phrase page is not opened and nothing is
      // logged.
      const { mnemonic } = await backgroundApiProxy.serviceAccount.getHDAccountMnemonic({
        walletId: params?.walletId ?? '',
        reason: EReasonForNeedPassword.RevealSecret,
      })
      // The params carry what keepSecret returns instead of the phrase itself; the spread hands on
      // walletId and isBackup.
      navigation.push(EOnboardingPages.RecoveryPhrase, { ...params, mnemonicHandle: keepSecret(mnemonic) })
      logCreation({ unbackedUp: false })
    })
  return <PhraseReminderView onShow={handleShowRecoveryPhrasePress} />
}
