/*
 * Puts ImportProgressView into a dialog that an overlay press or a drag can't dismiss. The mirror
 * around it supplies the home page's account selector, which the view needs to pick an account at
 * the end. Remaining options are spread last, so a caller's values win over the defaults here.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, type DialogInstance, type DialogShowProps } from '@components/index'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { ImportProgressView, type ImportProgressViewProps } from './ImportProgressView'

/** Shows how far an import is, and what is missing at its end. Whatever closes it ends the import. */
export function showVudadTransferImportProcessingDialog({
  navigation,
  closeAfterDone,
  closeAfterCancel,
  closeAfterError,
  ...dialog
}: ImportProgressViewProps & DialogShowProps): DialogInstance {
  // May run more than once for one import: importSelected, too, resets the progress after a
  // failure, before it closes the dialog.
  const reset = () => void backgroundApiProxy.serviceVudadTransfer.resetImportProgress()
  return Dialog.show({
    title: '',
    showExitButton: false,
    dismissOnOverlayPress: false,
    disableDrag: true,
    showFooter: false,
    renderContent: (
      <HomeAccountSelectorProviderMirror>
        <ImportProgressView
          navigation={navigation}
          closeAfterDone={closeAfterDone}
          closeAfterCancel={closeAfterCancel}
          closeAfterError={closeAfterError}
        />
      </HomeAccountSelectorProviderMirror>
    ),
    onCancel: reset,
    onClose: reset,
    ...dialog,
  })
}
