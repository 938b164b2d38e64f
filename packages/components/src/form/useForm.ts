import {
  useForm as useHookForm,
  type FieldValues,
  type UseFormProps,
  type UseFormReturn,
} from 'react-hook-form'

export type FormInstance<Values extends FieldValues = FieldValues> = UseFormReturn<Values>

/** The values of a form's fields, what is wrong with them, and whether the user has changed any. */
export const useForm = <Values extends FieldValues = FieldValues>(
  props?: UseFormProps<Values>,
): FormInstance<Values> => useHookForm<Values>(props)
