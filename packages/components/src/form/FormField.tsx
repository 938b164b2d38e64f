import { cloneElement, useEffect, useId, useRef, type ReactElement, type ReactNode, type Ref } from 'react'
import type { View } from 'react-native'
import {
  useController,
  type FieldError,
  type FieldPath,
  type FieldValues,
  type UseControllerProps,
} from 'react-hook-form'
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { hostElementOf } from '../overlay/hostElementOf'
import { Label } from '../primitives/Label'
import { SizableText } from '../primitives/SizableText'
import { XStack, YStack } from '../primitives/stacks'

/** What a control gets of its field. */
type ControlProps = {
  ref?: Ref<never>
  value?: unknown
  onChange?: (value: unknown) => unknown
  onBlur?: (event: never) => unknown
  error?: boolean
  'aria-labelledby'?: string
  'aria-describedby'?: string
}

type FormFieldProps<Values extends FieldValues = FieldValues> = {
  name: FieldPath<Values>
  label?: ReactNode
  /** Stands at the end of the label's line. */
  labelAddon?: ReactNode
  description?: ReactNode
  optional?: boolean
  rules?: UseControllerProps<Values>['rules']
  renderErrorMessage?: (props: { error: FieldError }) => ReactNode
  testID?: string
  /** A control with `value` and `onChange`. */
  children: ReactElement<ControlProps>
}

/** Binds the control that it holds to the form's value of its name, and says what is wrong with it. */
export function FormField<Values extends FieldValues = FieldValues>({
  name,
  label,
  labelAddon,
  description,
  optional = false,
  rules,
  renderErrorMessage,
  testID,
  children: control,
}: FormFieldProps<Values>) {
  const intl = useIntl()
  const id = useId()
  const { field, fieldState } = useController<Values>({ name, rules })
  const { error } = fieldState
  const notes = useRef<View>(null)
  const complaint = error && (error.message ?? '')

  // In small windows what is wrong with the field that is typed into may stand below the fold.
  useEffect(() => {
    const element = hostElementOf(notes)
    const { activeElement } = document
    if (complaint === undefined || !element?.parentElement?.contains(activeElement)) return
    element.scrollIntoView({ block: 'nearest' })
    // Without room for both, nobody should type blind.
    activeElement?.scrollIntoView({ block: 'nearest' })
  }, [complaint])

  return (
    <YStack testID={testID}>
      {(label || labelAddon) && (
        <XStack
          alignItems="center"
          justifyContent="space-between"
          flexWrap="wrap"
          columnGap="$2"
          rowGap="$1"
          mb="$1.5"
        >
          {/* A field may ask for one thing after another. */}
          <Label id={`${id}-label`} aria-live="polite" flexShrink={1}>
            {label}
            {optional && (
              <SizableText size="$bodyMd" color="$textSubdued">
                {` (${intl.formatMessage({ id: ETranslations.form_optional })})`}
              </SizableText>
            )}
          </Label>
          {labelAddon}
        </XStack>
      )}
      {cloneElement(control, {
        ref: control.props.ref ?? field.ref,
        value: field.value,
        error: error !== undefined,
        'aria-labelledby': label ? `${id}-label` : undefined,
        'aria-describedby': `${id}-notes`,
        ...control.props,
        onBlur: (event) => {
          field.onBlur()
          control.props.onBlur?.(event)
        },
        onChange: (value) => {
          field.onChange(value)
          control.props.onChange?.(value)
        },
      })}
      <YStack ref={notes} id={`${id}-notes`} aria-live="polite">
        {error &&
          (renderErrorMessage?.({ error }) || (
            <SizableText size="$bodyMd" color="$textCritical" mt="$1.5">
              {error.message ||
                intl.formatMessage({ id: ETranslations.address_book_add_address_name_required })}
            </SizableText>
          ))}
        {typeof description === 'string' ? (
          <SizableText size="$bodyMd" color="$textSubdued" mt="$1.5">
            {description}
          </SizableText>
        ) : (
          description
        )}
      </YStack>
    </YStack>
  )
}
