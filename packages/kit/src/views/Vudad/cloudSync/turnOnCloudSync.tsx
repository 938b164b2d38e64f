/*
 * Turns cloud sync on, but first makes sure that the auto-lock duration is an allowed one. If it
 * isn't, a dialog asks for another, and closing that without a choice ends the call quietly, with
 * the service never asked.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { passwordPersistAtom } from '@background/states/atoms'
import { Dialog } from '@components/index'
import { isAutoLockValueNotAllowed } from '@kit/components/AutoLock/isAutoLockValueNotAllowed'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { AutoLockUpdateDialogContent } from './AutoLockUpdateDialogContent'

const translate = (id: ETranslations) => appLocale.intl.formatMessage({ id })

/** Whether the app now locks itself soon enough. */
const shortenAutoLock = () =>
  new Promise<boolean>((resolve) => {
    let isShort = false
    Dialog.show({
      title: translate(ETranslations.settings_auto_lock),
      description: translate(ETranslations.vudad_auto_lock_choose),
      renderContent: <AutoLockUpdateDialogContent onContinue={() => (isShort = true)} />,
      // Closing settles the promise for both ways out: after Continue isShort is already true,
      // after a dismissal it is still false.
      onClose: () => resolve(isShort),
    })
  })

export async function turnOnCloudSync(): Promise<void> {
  const { appLockDuration } = await passwordPersistAtom.get()
  if (isAutoLockValueNotAllowed(appLockDuration) && !(await shortenAutoLock())) return
  await backgroundApiProxy.serviceVudadCloudSync.turnOnCloudSync()
}
