/*
 * Goes through three conditions in order: the app supports cloud backup, Google Play services are
 * there, and a user is signed in. The first two end in a message and false. The third opens a
 * dialog that can sign the user in, and its outcome becomes the answer. Callers await this before
 * they go on to the drive.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { cloudBackupStatusAtom } from '@background/states/atoms'
import { Dialog, Toast } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { signInToDrive } from './signInToDrive'

const format = (id: ETranslations) => appLocale.intl.formatMessage({ id })

/** Shows what is missing, and has the user sign in where that is all. */
export async function checkCloudBackupAvailable(): Promise<boolean> {
  const { supportCloudBackup } = await cloudBackupStatusAtom.get()
  if (!supportCloudBackup) {
    Toast.error({ title: format(ETranslations.backup_not_supported) })
    return false
  }
  const { userId, googleDrive } = await backgroundApiProxy.serviceCloudBackupV2.getCloudAccountInfo()
  if (!googleDrive.googlePlayServiceAvailable) {
    Dialog.confirm({
      icon: 'InfoCircleOutline',
      title: format(ETranslations.google_play_services_not_available_title),
      description: format(ETranslations.google_play_services_not_available_desc),
      onConfirmText: format(ETranslations.global_got_it),
    })
    return false
  }
  if (userId) return true
  return new Promise((resolve) => {
    // Stays false when the dialog is closed without a sign-in. The promise waits for onClose, so
    // the caller's next dialog doesn't open on top of this one.
    let isSignedIn = false
    Dialog.confirm({
      icon: 'PeopleOutline',
      title: format(ETranslations.google_account_not_signed_in),
      onConfirmText: format(ETranslations.global_sign_in),
      onConfirm: async () => {
        // A sign-in that ends in false still lets the dialog close, and the caller then stops.
        isSignedIn = await signInToDrive()
      },
      onClose: () => resolve(isSignedIn),
    })
  })
}
