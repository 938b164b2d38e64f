/*
 * Draws a controlled group of options, one row per option. The chosen row is derived from value on
 * each render, and a press reports the option's value through onChange without storing it. Arrow
 * keys go through moveChoice, which focuses another row and clicks it, so keyboard and pointer end
 * in the same onChange.
 */
import type { ReactNode } from 'react'
import { focusRing } from '../button/buttonVariants'
import type { StackProps } from '../primitives/createStack'
import { SizableText } from '../primitives/SizableText'
import { Stack, XStack, YStack } from '../primitives/stacks'
import { moveChoice } from './moveFocus'

type RadioOption<Value extends string> = {
  label: ReactNode
  value: Value
  description?: ReactNode
  disabled?: boolean
}

export type RadioProps<Value extends string> = Omit<StackProps, 'children'> & {
  value?: Value
  onChange?: (value: Value) => void
  options: readonly RadioOption<Value>[]
  orientation?: 'vertical' | 'horizontal'
}

export function Radio<Value extends string>({
  value,
  onChange,
  options,
  orientation = 'vertical',
  disabled = false,
  ...props
}: RadioProps<Value>) {
  // When value matches no option, the first row takes the tab stop instead, or Tab could not enter
  // the group. With options slow and fast, an undefined value gives slow tabIndex 0 and fast -1;
  // the value fast gives them -1 and 0.
  const isChosen = options.some((option) => option.value === value)
  return (
    <Stack
      role="radiogroup"
      flexDirection={orientation === 'horizontal' ? 'row' : 'column'}
      flexWrap="wrap"
      columnGap="$5"
      {...props}
      onKeyDown={moveChoice}
    >
      {options.map((option, at) => {
        const isOn = option.value === value
        // The group's disabled is taken out of the props and applied row by row, so either it or
        // the option's own flag is enough.
        const isOff = disabled || option.disabled
        return (
          <XStack
            key={option.value}
            role="radio"
            aria-checked={isOn}
            tabIndex={isOn || (!isChosen && at === 0) ? 0 : -1}
            gap="$2.5"
            py="$2"
            hitSlop={{ top: 2, bottom: 2 }}
            borderRadius="$1"
            opacity={isOff ? 0.5 : undefined}
            focusVisibleStyle={focusRing}
            disabled={isOff}
            onPress={() => onChange?.(option.value)}
          >
            <Stack
              width="$5"
              height="$5"
              mt="$0.5"
              borderRadius="$full"
              borderWidth={isOn ? 6 : 1.5}
              borderColor={isOn ? '$bgPrimary' : '$iconSubdued'}
            />
            <YStack flexShrink={1} gap="$0.5">
              <SizableText size="$bodyLg">{option.label}</SizableText>
              {option.description && (
                <SizableText size="$bodyMd" color="$textSubdued">
                  {option.description}
                </SizableText>
              )}
            </YStack>
          </XStack>
        )
      })}
    </Stack>
  )
}
