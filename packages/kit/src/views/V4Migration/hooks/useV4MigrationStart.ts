/*
 * Leads from the start button into the migration. It first asks about address book encryption
 * where that is needed, then has the background prepare the run. If the old password equals
 * today's, the next page opens at once, otherwise a dialog asks for the old one. The next page is
 * the backup list if something should be backed up, and the migration itself if not.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, Toast } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { KelvraLocalError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import { ETranslationsMock } from '@shared/locale/ETranslationsMock'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { EOnboardingPages, type OnboardingPagesParamList } from '@shared/routes'
import { askForV4Password } from './askForV4Password'

const { serviceV4Migration } = backgroundApiProxy

/** While the dialog is open, the button behind it looks busy once the dialog stands. */
const BUSY_BEHIND_DIALOG_MS = 600

/** Settles the passwords, and opens the page that follows from them. */
export function useV4MigrationStart({ isAutoStartOnMount }: { isAutoStartOnMount: boolean }) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<OnboardingPagesParamList>()
  const [isLoading, setIsLoading] = useState(false)

  // Offered once the user says that the old password is forgotten. It leads straight to the
  // migration, past the backup list.
  const offerToGoOnWithoutPassword = () =>
    Dialog.show({
      title: formatMessage({ id: ETranslations.v4_migration_without_password }),
      description: formatMessage({ id: ETranslations.v4_migration_without_password_desc }),
      onConfirmText: formatMessage({ id: ETranslations.global_continue }),
      onConfirm: () => navigation.push(EOnboardingPages.V4MigrationProcess),
    })

  const startMigration = async () => {
    setIsLoading(true)
    try {
      // The run must be prepared first: it decides both whether a password is asked for and which
      // page follows.
      const run = await serviceV4Migration.prepareMigration({ isAutoStartOnMount })
      const goOn = () =>
        navigation.push(
          run.shouldBackup ? EOnboardingPages.V4MigrationPreview : EOnboardingPages.V4MigrationProcess,
        )
      if (run.isV4PasswordEqualToV5) goOn()
      else {
        // `askForV4Password` isn't awaited, so `finally` turns the loading state off as soon as
        // the dialog is shown. This timer turns it on again 600 ms later, and it then stays on
        // until the dialog closes.
        const timer = setTimeout(() => setIsLoading(true), BUSY_BEHIND_DIALOG_MS)
        // The timer must be cleared too. If the dialog closed after 200 ms, it would fire 400 ms
        // later and leave the button busy with nothing open.
        const onClose = () => {
          clearTimeout(timer)
          setIsLoading(false)
        }
        askForV4Password({
          description: formatMessage({ id: ETranslationsMock.v4_migration_input_v4_password_desc }),
          onRight: goOn,
          onForgotten: offerToGoOnWithoutPassword,
          onClose,
        })
      }
    } finally {
      setIsLoading(false)
    }
  }

  const handleNavigateToV4MigrationPreview = async () => {
    if (platformEnv.isWebDappMode) {
      const title = 'V4Migration Not supported in web dapp mode'
      Toast.message({ title })
      // The toast tells the user, and the error tells the caller that nothing was started.
      throw new KelvraLocalError(title)
    }
    const { isV4PasswordSet, isV4AddressBookAvailable } = await serviceV4Migration.shouldMigratePassword()
    // The confirmation is needed only if no old password is set and there is an address book to
    // move. In the other cases the migration starts directly, and its errors reach the caller.
    if (isV4PasswordSet || !isV4AddressBookAvailable) {
      await startMigration()
      return
    }
    Dialog.confirm({
      icon: 'ShieldKeyholeOutline',
      tone: 'default',
      dismissOnOverlayPress: false,
      title: formatMessage({ id: ETranslations.address_book_encrypted_storage_title }),
      description: formatMessage({ id: ETranslations.address_book_encrypted_storage_description }),
      onConfirmText: formatMessage({ id: ETranslations.address_book_button_next }),
      confirmButtonProps: { testID: 'encrypted-storage-confirm' },
      // Nobody awaits the start from here, so its errors are turned into a toast.
      onConfirm: () => void tryWithToast(startMigration),
    })
  }
  return { handleNavigateToV4MigrationPreview, isLoading }
}
