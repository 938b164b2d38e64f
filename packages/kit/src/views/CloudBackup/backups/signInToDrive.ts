/*
 * Signs the user in to the drive, and on success says so and has the backup list load again. An
 * error goes to tryWithToast and comes back as false.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { refreshBackupList } from './refreshBackupList'

/** Answers whether the user is signed in now. */
export async function signInToDrive(): Promise<boolean> {
  // Kept outside the task, because a sign-in that the user gives up ends without an error, and
  // only this variable tells it from a success.
  let isSignedIn = false
  await tryWithToast(async () => {
    isSignedIn = await backgroundApiProxy.serviceCloudBackupV2.loginCloudIfNeed()
    if (!isSignedIn) return
    Toast.success({ title: appLocale.intl.formatMessage({ id: ETranslations.signed_in_feedback }) })
    await refreshBackupList()
  })
  return isSignedIn
}
