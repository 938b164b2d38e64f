import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

const { serviceCloudBackupV2, servicePassword } = backgroundApiProxy

/**
 * Or whoever holds the unlocked phone could take all wallets along to a drive of their own. They may also leave the
 * question to the owner, so that it says whose drive it is.
 */
export async function confirmBackup(): Promise<void> {
  const { email } = (await serviceCloudBackupV2.getCloudAccountInfo()).googleDrive
  const description = appLocale.intl.formatMessage({ id: ETranslations.backup_passcode_desc }, { email })
  await servicePassword.promptPasswordVerify({
    reason: EReasonForNeedPassword.Security,
    dialogProps: { description },
  })
}
