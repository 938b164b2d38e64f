/*
 * Opens the progress dialog for a batch of accounts and ties two things to its life: the global
 * device progress dialog is switched off while it is open, and the background's flow is cancelled
 * when it closes. ProcessingDialogContent follows the progress events and asks for closing by
 * itself where the options say so.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, type DialogInstance, type DialogShowProps } from '@components/index'
import { setGlobalShowDeviceProgressDialogEnabled } from '@kit/provider/Container/deviceProgressDialogSwitch'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { ProcessingDialogContent, type ProcessingDialogContentProps } from './ProcessingDialogContent'

/**
 * Callers pass onDialogClose because onClose is taken for the steps below. Other dialog settings
 * are spread after the defaults and may replace them, but not the content or the closing handlers.
 */
export type ProcessingDialogOptions = ProcessingDialogContentProps &
  Omit<DialogShowProps, 'renderContent' | 'onClose'> & { onDialogClose?: () => void }

/** Shows how far the accounts are that are made next. Whatever closes it ends their making. */
export function showBatchCreateAccountProcessingDialog({
  navigation,
  allNetworkInfo,
  closeAfterDone,
  closeAfterError,
  renderProgressContent,
  onDialogClose,
  onCancel,
  ...dialog
}: ProcessingDialogOptions): DialogInstance {
  // Runs twice when the user presses Cancel, and also after a normal end, so both steps have to
  // bear repeating.
  const stop = () => {
    setGlobalShowDeviceProgressDialogEnabled(true)
    void backgroundApiProxy.serviceBatchCreateAccount.cancelBatchCreateAccountsFlow()
  }
  // Only stop turns this on again, so every way out has to reach onCancel or onClose.
  setGlobalShowDeviceProgressDialogEnabled(false)
  return Dialog.show({
    title: appLocale.intl.formatMessage({ id: ETranslations.global_accounts }),
    showExitButton: false,
    dismissOnOverlayPress: false,
    showConfirmButton: false,
    ...dialog,
    renderContent: (
      <ProcessingDialogContent
        navigation={navigation}
        allNetworkInfo={allNetworkInfo}
        closeAfterDone={closeAfterDone}
        closeAfterError={closeAfterError}
        renderProgressContent={renderProgressContent}
      />
    ),
    onCancel: () => {
      stop()
      return onCancel?.()
    },
    onClose: () => {
      onDialogClose?.()
      stop()
    },
  })
}
