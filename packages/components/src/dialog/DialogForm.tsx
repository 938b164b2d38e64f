import { use, useEffect, type ReactNode } from 'react'
import type { FieldValues, UseFormProps } from 'react-hook-form'
import { Form } from '../form/Form'
import { useForm } from '../form/useForm'
import { DialogContext } from './DialogContext'

type DialogFormProps = { formProps?: UseFormProps<FieldValues>; children: ReactNode }

/** A form that has to be valid before the dialog's confirmation runs, which then reads it. */
export function DialogForm({ formProps, children }: DialogFormProps) {
  const form = useForm(formProps)
  const registered = use(DialogContext).form
  useEffect(() => registered.set(form), [registered, form])
  return <Form form={form}>{children}</Form>
}
