/*
 * Restores wallets from a given payload in two stages. The password dialog first proves the backup
 * password by preparing the private data, and after it has closed the import runs with that same
 * password. The import asks for the app's passcode where needed, shows its progress and leads to
 * the main page. Exit is prevented during each stage, but not in between.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import type { AppNavigation } from '@kit/hooks/useAppNavigation'
import { withPromptPasswordVerify } from '@kit/provider/lock/withPromptPasswordVerify'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { ERootRoutes } from '@shared/routes'
import type { CloudBackupPayload } from '@shared/types/cloudBackup'
import { withImportDialog } from '../parts/withImportDialog'
import { showCloudBackupPasswordDialog } from '../password/showCloudBackupPasswordDialog'
import { checkCloudBackupAvailable } from './checkCloudBackupAvailable'
import { withExitPrevented } from './withExitPrevented'

const { serviceCloudBackupV2, servicePassword } = backgroundApiProxy

type Restored = { payload: CloudBackupPayload; navigation: Pick<AppNavigation, 'navigate'> }

async function importWallets({
  payload,
  password,
  navigation,
}: Restored & { password: string }): Promise<void> {
  // Before the dialog that shows the progress, which would lie beneath this one.
  const reason = EReasonForNeedPassword.CreateOrRemoveWallet
  // A rejected passcode throws here, before restore is called. Payloads that are for watching only
  // skip the question.
  if (!payload.isWatchingOnly) await servicePassword.promptPasswordVerify({ reason })
  const { success, errorsInfo } = await withImportDialog({
    run: () => serviceCloudBackupV2.restore({ password, payload }),
    isImported: (result) => result.success,
    onDone: () => navigation.navigate(ERootRoutes.Main, undefined, { pop: true }),
  })
  // Success alone isn't enough: with even one entry in errorsInfo, the message of a full restore
  // stays away.
  if (success && errorsInfo.length === 0) {
    Toast.success({ title: appLocale.intl.formatMessage({ id: ETranslations.backup_restored }) })
  }
}

export async function restoreCloudBackup({ payload, navigation }: Restored): Promise<void> {
  if (!(await checkCloudBackupAvailable())) return
  // Set only once the private data could be prepared. Still undefined on close, it means that the
  // user gave up, and nothing is imported.
  let proved: string | undefined
  // Nothing waits for this dialog, so the promise of restoreCloudBackup doesn't tell a caller
  // whether wallets came back.
  showCloudBackupPasswordDialog({
    isRestoreAction: true,
    onSubmit: async (password) => {
      // A wrong password throws into the dialog, which stays open for another try, and proved
      // keeps its value.
      await withExitPrevented(() => serviceCloudBackupV2.restorePreparePrivateData({ password, payload }))
      proved = password
    },
    onClose: async () => {
      // A constant keeps the type string inside the run closure, which a variable that is assigned
      // elsewhere wouldn't.
      const password = proved
      if (password === undefined) return
      const run = () => withExitPrevented(() => importWallets({ payload, password, navigation }))
      // Two hours, that is 7,200,000 ms.
      const options = { timeout: getTimeDurationMs({ hour: 2 }) }
      await tryWithToast(() => withPromptPasswordVerify({ run, options }))
    },
  })
}
