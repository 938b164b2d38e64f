/*
 * Draws a frame of buttons that can be disabled together. The group hands its disabled state down
 * by context, and each item joins it with its own. Outside of a group the context's default
 * applies, and an item goes by its own setting alone.
 */
import { createContext, use, useMemo, type ReactNode } from 'react'
import type { StackProps } from './createStack'
import { Stack } from './stacks'

const ButtonGroupContext = createContext({ disabled: false })

type ButtonGroupProps = {
  disabled?: boolean
  orientation?: 'horizontal' | 'vertical'
  children: ReactNode
}

/** Buttons side by side in one frame. None of them stays selected. */
export function ButtonGroup({ disabled = false, orientation = 'horizontal', children }: ButtonGroupProps) {
  // Keeps the same object until disabled changes, so the group's renders alone don't make the
  // items render.
  const state = useMemo(() => ({ disabled }), [disabled])
  return (
    <ButtonGroupContext value={state}>
      <Stack
        role="group"
        alignSelf="flex-start"
        flexDirection={orientation === 'horizontal' ? 'row' : 'column'}
        borderRadius="$2"
        bg="$bgStrong"
      >
        {children}
      </Stack>
    </ButtonGroupContext>
  )
}

export function ButtonGroupItem({ disabled, ...props }: StackProps) {
  const group = use(ButtonGroupContext)
  // Either one is enough: disabled={false} on an item doesn't free it from a disabled group.
  const isDisabled = disabled || group.disabled
  // A disabled item keeps its resting colour under hover, press and focus.
  const active = { bg: isDisabled ? '$bgStrong' : '$bgStrongActive' } as const
  return (
    <Stack
      role="button"
      disabled={isDisabled}
      cursor={isDisabled ? 'not-allowed' : 'pointer'}
      opacity={isDisabled ? 0.5 : 1}
      minWidth={42}
      height={38}
      alignItems="center"
      justifyContent="center"
      borderRadius="$2"
      hitSlop={{ top: 3, bottom: 3, left: 1, right: 1 }}
      bg="$bgStrong"
      hoverStyle={active}
      pressStyle={active}
      focusVisibleStyle={active}
      {...props}
    />
  )
}

ButtonGroup.Item = ButtonGroupItem
