import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, type DialogInstance, type DialogShowProps } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { ProcessingDialogContent, type ProcessingDialogContentProps } from './ProcessingDialogContent'

type ProcessingDialogOptions = ProcessingDialogContentProps &
  Omit<DialogShowProps, 'renderContent' | 'onClose'> & { onDialogClose?: () => void }

/** Shows how far the accounts are that are made next. Whatever closes it ends their making. */
export function showBatchCreateAccountProcessingDialog({
  navigation,
  closeAfterDone,
  closeAfterError,
  renderProgressContent,
  onDialogClose,
  onCancel,
  ...dialog
}: ProcessingDialogOptions): DialogInstance {
  const stop = () => void backgroundApiProxy.serviceBatchCreateAccount.cancelBatchCreateAccountsFlow()
  return Dialog.show({
    title: appLocale.intl.formatMessage({ id: ETranslations.global_accounts }),
    showExitButton: false,
    dismissOnOverlayPress: false,
    showConfirmButton: false,
    ...dialog,
    renderContent: (
      <ProcessingDialogContent
        navigation={navigation}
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
