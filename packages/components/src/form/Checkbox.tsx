import type { ReactNode } from 'react'
import { focusRing } from '../button/buttonVariants'
import { Icon } from '../icons/Icon'
import type { StackProps } from '../primitives/createStack'
import { SizableText, type SizableTextProps } from '../primitives/SizableText'
import { Stack, XStack, YStack } from '../primitives/stacks'

export type CheckedState = boolean | 'indeterminate'

export type CheckboxProps = Omit<StackProps, 'children' | 'onPress'> & {
  value?: CheckedState
  /** From "indeterminate" the next state is checked. */
  onChange?: (value: boolean) => void
  label?: ReactNode
  labelProps?: SizableTextProps
  description?: ReactNode
  error?: boolean
}

export function Checkbox({
  value = false,
  onChange,
  label,
  labelProps,
  description,
  disabled = false,
  error = false,
  ...props
}: CheckboxProps) {
  const isOn = value !== false
  return (
    <XStack
      role="checkbox"
      aria-checked={value === 'indeterminate' ? 'mixed' : value}
      aria-invalid={error}
      gap="$2.5"
      py="$2"
      alignSelf="flex-start"
      borderRadius="$1"
      opacity={disabled ? 0.5 : undefined}
      hitSlop={{ top: 2, bottom: 2, left: 10, right: 10 }}
      focusVisibleStyle={focusRing}
      {...props}
      disabled={disabled}
      onPress={() => onChange?.(value !== true)}
    >
      <Stack
        width="$5"
        height="$5"
        mt="$0.5"
        alignItems="center"
        justifyContent="center"
        borderRadius="$1.5"
        borderWidth={isOn ? 0 : 1.5}
        borderColor={error ? '$borderCritical' : '$iconSubdued'}
        bg={isOn ? '$bgPrimary' : '$transparent'}
      >
        {isOn && (
          <Icon
            name={value === true ? 'CheckLargeOutline' : 'MinusLargeOutline'}
            size="$3.5"
            color="$textOnColor"
          />
        )}
      </Stack>
      {(label || description) && (
        <YStack flexShrink={1} gap="$0.5">
          {label && (
            <SizableText size="$bodyLg" {...labelProps}>
              {label}
            </SizableText>
          )}
          {description && (
            <SizableText size="$bodyMd" color="$textSubdued">
              {description}
            </SizableText>
          )}
        </YStack>
      )}
    </XStack>
  )
}
