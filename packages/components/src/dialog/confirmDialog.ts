import type { ConfirmContext, DialogFooterProps, DialogInstance } from './dialogTypes'

type ConfirmRequest = Pick<DialogFooterProps, 'onConfirm'> & { dialog: DialogInstance }

const confirmed = { flag: 'confirm' }

/** Ends with the first of these: the handler keeps the dialog open, closes it itself, is done, or fails. */
export async function confirmDialog({ dialog, onConfirm }: ConfirmRequest): Promise<void> {
  if (!(await (dialog.getForm()?.trigger(undefined, { shouldFocus: true }) ?? true))) return

  const isDone = await new Promise<boolean>((resolve, reject) => {
    const context: ConfirmContext = {
      ...dialog,
      preventClose: () => resolve(false),
      close: (extra) => {
        resolve(false)
        return dialog.close(extra)
      },
    }
    const run = async () => onConfirm?.(context)
    run().then(() => resolve(true), reject)
  })
  if (isDone) void dialog.close(confirmed)
}
