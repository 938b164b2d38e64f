import type { ReactElement, ReactNode, Ref } from 'react'
import type { ButtonProps } from '../button/Button'
import type { FormInstance } from '../form/useForm'
import type { IconName } from '../icons/findDrawing'
import type { Closable } from '../overlay/closeWhenMounted'
import type { FloatingPanelProps } from '../overlay/OverlayPanel'
import type { SheetProps } from '../overlay/useSheet'
import type { StackProps } from '../primitives/createStack'

export type DialogTone = 'default' | 'destructive' | 'warning' | 'success' | 'info'

export type DialogInstance = {
  /** `extra` reaches the dialog's `onClose`. */
  close: (extra?: unknown) => Promise<void>
  getForm: () => FormInstance | undefined
  isExist: () => boolean
}

export type ConfirmContext = DialogInstance & {
  /** Lets the dialog stay open. */
  preventClose: () => void
}

type ConfirmButtonProps = Omit<ButtonProps, 'disabled' | 'onPress' | 'children'> & {
  disabled?: boolean
  /** Asked again at each change of the form. */
  disabledOn?: (dialog: Pick<DialogInstance, 'getForm'>) => boolean
}

export type DialogFooterProps = {
  showFooter?: boolean
  showCancelButton?: boolean
  showConfirmButton?: boolean
  /** The dialog closes when it has ended; it stays when this fails. */
  onConfirm?: (dialog: ConfirmContext) => unknown
  onConfirmText?: string
  onCancel?: () => unknown
  onCancelText?: string
  confirmButtonProps?: ConfirmButtonProps
  cancelButtonProps?: Omit<ButtonProps, 'onPress' | 'children'>
  footerProps?: StackProps
  /** Stays in sight, as it does beneath forms: for what is filled in or drawn on, and not only read. */
  isFooterFixed?: boolean
  tone?: DialogTone
  /** Confirmations are counted under this name. */
  trackID?: string
}

export type DialogFrameProps = DialogFooterProps & {
  title?: ReactNode
  description?: ReactNode
  icon?: IconName
  renderContent?: ReactNode
  showExitButton?: boolean
  /** False for what has to be answered. */
  dismissOnOverlayPress?: boolean
  disableDrag?: boolean
  floatingPanelProps?: FloatingPanelProps
  sheetProps?: SheetProps
  testID?: string
  /** False for dialogs that stay inside their page. */
  modal?: boolean
}

/** What a dialog's frame offers to the handle. */
export type DialogFrameHandle = Closable & Pick<DialogInstance, 'getForm'>

export type DialogShowProps = DialogFrameProps & {
  /** Runs once when the dialog is gone, whatever closed it. */
  onClose?: (extra?: unknown) => unknown
  /** A frame of the caller's own. */
  dialogContainer?: (props: {
    ref: Ref<DialogFrameHandle>
  }) => ReactElement<{ onClose?: DialogInstance['close'] }>
  /** The layer's name, where that isn't the one over the pages. */
  portalContainer?: string
}
