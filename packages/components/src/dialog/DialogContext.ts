import { createContext, use } from 'react'
import type { FormInstance } from '../form/useForm'
import { createSignal, type Signal } from '../portal/createSignal'
import type { DialogFooterProps, DialogInstance } from './dialogTypes'

type DialogContextValue = {
  /** Whatever title has it names the dialog. */
  titleId?: string
  dialogInstance: DialogInstance
  /** The form that the dialog's content has brought along. */
  form: Signal<FormInstance | undefined>
  /** The footer's settings, where the content sets them itself. */
  footer: Signal<DialogFooterProps | undefined>
  /** Missing while the dialog can't be confirmed. */
  confirm: Signal<(() => unknown) | undefined>
}

export const DialogContext = createContext<DialogContextValue>({
  dialogInstance: { close: async () => undefined, getForm: () => undefined, isExist: () => false },
  form: createSignal<FormInstance | undefined>(undefined),
  footer: createSignal<DialogFooterProps | undefined>(undefined),
  confirm: createSignal<(() => unknown) | undefined>(undefined),
})

/** The dialog around the caller. */
export const useDialogInstance = (): DialogInstance => use(DialogContext).dialogInstance
