/*
 * Gives components the update steps together with a dialog for an update that couldn't be
 * installed. The steps are plain module functions, so their work isn't tied to the component that
 * started it.
 */
import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EAppUpdateRoutes, type AppUpdateParamList } from '@shared/routes'
import { downloadASC, downloadPackage, verifyASC, verifyPackage } from './updateActions'

/** The steps of an update, and the way out where the system doesn't install it. */
export function useDownloadPackage() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<AppUpdateParamList>()
  // The object stays the same while formatMessage and navigation do, so it can stand in a list of
  // dependencies.
  return useMemo(
    () => ({
      downloadPackage,
      downloadASC,
      verifyASC,
      verifyPackage,
      showUpdateInCompleteDialog: () =>
        Dialog.show({
          icon: 'ErrorOutline',
          tone: 'warning',
          title: formatMessage({ id: ETranslations.update_update_incomplete_text }),
          description: formatMessage({ id: ETranslations.update_manual_install_desc }),
          onConfirmText: formatMessage({ id: ETranslations.update_manual_install }),
          onConfirm: async () => {
            // The reset is awaited before the page opens; if it fails, the user isn't sent on to
            // the manual install.
            await backgroundApiProxy.serviceAppUpdate.resetToManualInstall()
            navigation.push(EAppUpdateRoutes.ManualInstall)
          },
        }),
    }),
    [formatMessage, navigation],
  )
}
