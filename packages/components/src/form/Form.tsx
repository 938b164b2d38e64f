/*
 * Spreads the form instance into react-hook-form's FormProvider and lays the children out in a
 * column, so that FormField finds its controller through context without being handed the form.
 * Stack props from the caller override the default gap.
 */
import type { ReactNode } from 'react'
import { FormProvider, type FieldValues } from 'react-hook-form'
import type { StackProps } from '../primitives/createStack'
import { YStack } from '../primitives/stacks'
import { withStaticProperties } from '../utils/withStaticProperties'
import { FormField } from './FormField'
import type { FormInstance } from './useForm'

type FormProps<Values extends FieldValues> = Omit<StackProps, 'children'> & {
  form: FormInstance<Values>
  children: ReactNode
}

function FieldColumn<Values extends FieldValues>({ form, children, ...props }: FormProps<Values>) {
  return (
    <FormProvider {...form}>
      <YStack gap="$5" {...props}>
        {children}
      </YStack>
    </FormProvider>
  )
}

export const Form = withStaticProperties(FieldColumn, { Field: FormField })
