import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, Toast } from '@components/index'
import { useAppUpdateInfo } from '@kit/hooks/appUpdate/useAppUpdateInfo'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useUserWalletProfile } from '@kit/hooks/useUserWalletProfile'
import { withPromptPasswordVerify } from '@kit/provider/lock/withPromptPasswordVerify'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { ERestoreResult } from '@shared/enums/restoreResult'
import { gtVersion } from '@shared/helpers/gtVersion'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { ERootRoutes } from '@shared/routes'
import type { LegacyBackupDetails } from '@shared/types/legacyCloudBackup'
import { withExitPrevented } from '../backups/withExitPrevented'
import { withImportDialog } from '../parts/withImportDialog'
import { askForBackupPasscode } from './askForBackupPasscode'

const { serviceCloudBackup, serviceOnboarding, servicePassword } = backgroundApiProxy

/** One that can't be read may come from any version. */
const isFromNewerApp = (version: string) => !/^\d+\.\d+\.\d+/.test(version) || gtVersion(version, undefined)

export function useImportBackup({
  filename,
  appVersion,
  accountCount,
  hasPlainPhrases,
}: Pick<LegacyBackupDetails, 'filename' | 'appVersion' | 'accountCount' | 'hasPlainPhrases'>) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { toUpdatePreviewPage } = useAppUpdateInfo()
  const { isSoftwareWalletOnlyUser } = useUserWalletProfile()
  const [isLoading, setIsLoading] = useState(false)

  const run = async () => {
    const { isOnboardingDone } = await serviceOnboarding.isOnboardingDone()
    // Whoever holds the unlocked phone could bring an address book of their own, with names that the user trusts.
    const id =
      accountCount > 0 ? ETranslations.auth_passcode_adding_desc : ETranslations.address_book_passcode_desc
    const { password } = await servicePassword.promptPasswordVerify({
      reason: EReasonForNeedPassword.Security,
      dialogProps: { description: formatMessage({ id }) },
    })
    // It counts as entered for the wallets, too.
    await servicePassword.isAlwaysReenterPassword(EReasonForNeedPassword.CreateOrRemoveWallet)
    const restore = (remotePassword?: string) =>
      withImportDialog({
        run: () => serviceCloudBackup.restoreBackup({ filename, remotePassword }),
        isImported: ({ result }) => result === ERestoreResult.SUCCESS,
        onDone: () =>
          isOnboardingDone
            ? navigation.pop()
            : navigation.navigate(ERootRoutes.Main, undefined, { pop: true }),
      })

    let { result, errorsInfo } = await restore()
    while (result === ERestoreResult.WRONG_PASSWORD) {
      const text = await askForBackupPasscode({ canSkip: hasPlainPhrases })
      if (text === undefined) return
      // Phrases in plain text open with any.
      const remotePassword = text ? await servicePassword.encodeSensitiveText({ text }) : password
      ;({ result, errorsInfo } = await restore(remotePassword))
      if (result === ERestoreResult.WRONG_PASSWORD) {
        Toast.error({ title: formatMessage({ id: ETranslations.auth_error_passcode_incorrect }) })
      }
    }
    if (result === ERestoreResult.UNKNOWN_ERROR) {
      Toast.error({ title: formatMessage({ id: ETranslations.backup_damaged }) })
    } else {
      if (errorsInfo.length === 0) {
        Toast.success({ title: formatMessage({ id: ETranslations.backup_backup_imported }) })
      }
      defaultLogger.account.wallet.walletAdded({
        status: 'success',
        addMethod: 'ImportWallet',
        details: { importType: 'cloud' },
        isSoftwareWalletOnlyUser,
      })
    }
  }

  const importBackup = async () => {
    if (isFromNewerApp(appVersion)) {
      Dialog.show({
        icon: 'InfoCircleOutline',
        title: formatMessage({ id: ETranslations.backup_upgrade_required }),
        description: formatMessage({ id: ETranslations.backup_please_upgrade_app_to_import_data }),
        onConfirmText: formatMessage({ id: ETranslations.global_upgrade }),
        onConfirm: toUpdatePreviewPage,
      })
      return
    }
    setIsLoading(true)
    const options = { timeout: getTimeDurationMs({ hour: 2 }) }
    await tryWithToast(() => withPromptPasswordVerify({ run: () => withExitPrevented(run), options }))
    setIsLoading(false)
  }
  return { importBackup, isLoading }
}
