import type { DialogShowProps } from './dialogTypes'
import { DialogLoadingView } from './DialogLoadingView'
import { showDialog } from './showDialog'

/** The ways in which a dialog is opened. */
export const dialogVariants = {
  show: showDialog,

  /** A message that is acknowledged, or gone on from, with one button. */
  confirm: (props: DialogShowProps) => showDialog({ showCancelButton: false, ...props }),

  /** All that it offers stands in its content; its button only leaves. */
  cancel: (props: DialogShowProps) => showDialog({ showConfirmButton: false, ...props }),

  /** Stays until its handle closes it. */
  loading: (props: DialogShowProps) =>
    showDialog({
      showFooter: false,
      showExitButton: false,
      dismissOnOverlayPress: false,
      renderContent: <DialogLoadingView />,
      ...props,
    }),
}
