import { use, useEffect, type KeyboardEvent, type ReactNode } from 'react'
import type { FieldValues, UseFormProps } from 'react-hook-form'
import { Form } from '../form/Form'
import { useForm } from '../form/useForm'
import { DialogContext } from './DialogContext'

type DialogFormProps = { formProps?: UseFormProps<FieldValues>; children: ReactNode }

/** A form that has to be valid before the dialog's confirmation runs, which then reads it. */
export function DialogForm({ formProps, children }: DialogFormProps) {
  const form = useForm(formProps)
  const { form: registered, confirm } = use(DialogContext)
  useEffect(() => registered.set(form), [registered, form])
  useEffect(() => {
    // What the confirmation found wrong held for all that stood there then. Rules have a type, and are asked again.
    const checkIsFound = (name: string) => {
      const { error } = form.getFieldState(name)
      return error !== undefined && error.type === undefined
    }
    const { unsubscribe } = form.watch((values, { type }) => {
      const found = type === 'change' ? Object.keys(values).filter(checkIsFound) : []
      if (found.length > 0) form.clearErrors(found)
    })
    return unsubscribe
  }, [form])
  const submit = (event: KeyboardEvent) => {
    const { key, target, nativeEvent } = event
    const isField = target instanceof HTMLInputElement && target.type !== 'checkbox'
    if (key !== 'Enter' || !isField || nativeEvent.isComposing) return
    // Else the key would also press what has the focus once the dialog is gone.
    event.preventDefault()
    void confirm.get()?.()
  }
  return (
    <Form form={form} onKeyDown={submit}>
      {children}
    </Form>
  )
}
