/*
 * Last step of the manual backup: the check view gets the handle of the phrase, and passing the
 * check marks the wallet as backed up, closes the page stack and shows a toast. Going back pops
 * one page and leaves the backup status as it was.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { PhraseCheckView } from '@kit/components/RecoveryPhrase/PhraseCheckView'
import { useCloseWithoutSecret } from '@kit/hooks/useCloseWithoutSecret'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EOnboardingPages, ManualBackupParamList } from '@shared/routes'

/** Ends a backup: the wallet counts as backed up from now on. */
export default function VerifyRecoveryPhrase() {
  const intl = useIntl()
  const navigation = useAppNavigation<ManualBackupParamList>()
  const { params } = useAppRoute<ManualBackupParamList, EOnboardingPages.VerifyRecoverPhrase>()
  useCloseWithoutSecret(params?.mnemonicHandle)

  const finish = () =>
    tryWithToast(async () => {
      const { serviceAccount } = backgroundApiProxy
      // Awaited before leaving, so a rejected update keeps the user on this page and no success
      // toast appears.
      await serviceAccount.updateWalletBackupStatus({ walletId: params?.walletId, isBackedUp: true })
      navigation.popStack()
      Toast.success({ title: intl.formatMessage({ id: ETranslations.wallet_backed_up }) })
    })
  return (
    <PhraseCheckView
      mnemonicHandle={params?.mnemonicHandle}
      onPassed={finish}
      onBack={() => navigation.pop()}
    />
  )
}
