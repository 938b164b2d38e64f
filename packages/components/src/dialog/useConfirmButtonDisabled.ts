import { use, useEffect, useReducer, useSyncExternalStore } from 'react'
import { DialogContext } from './DialogContext'
import type { DialogFooterProps } from './dialogTypes'

/** A test of the form is made again at each change of its values. */
export function useConfirmButtonDisabled({
  disabled,
  disabledOn,
}: NonNullable<DialogFooterProps['confirmButtonProps']>): boolean {
  const { dialogInstance, form: registered } = use(DialogContext)
  const form = useSyncExternalStore(registered.subscribe, registered.get)
  const [, renderAgain] = useReducer((count: number) => count + 1, 0)
  const hasTest = disabledOn !== undefined
  useEffect(
    () => (hasTest ? form?.subscribe({ formState: { values: true }, callback: renderAgain }) : undefined),
    [form, hasTest],
  )
  return disabled ?? disabledOn?.(dialogInstance) ?? false
}
