import { cloneElement, isValidElement, type ReactElement, type ReactNode, type Ref } from 'react'
import type { View } from 'react-native'
import type { StackProps } from '../primitives/createStack'
import type { PressEvent } from '../primitives/pressEvents'
import { Stack } from '../primitives/stacks'

type Pressable = { onPress?: (event: PressEvent) => unknown; disabled?: boolean }

type TriggerProps = {
  onPress?: () => unknown
  disabled?: boolean
  onLayout?: StackProps['onLayout']
  /** One element that takes presses. */
  children: ReactNode
  ref?: Ref<View>
}

/** Turns an element into the opener of something. Its own handler runs first, and keeps the press by answering false. */
export function Trigger({ onPress, disabled = false, onLayout, children, ref }: TriggerProps) {
  if (!isValidElement<Pressable>(children)) return null
  const child: ReactElement<Pressable> = children
  const press = async (event: PressEvent) => {
    if (disabled) return
    if (child.props.onPress && (await child.props.onPress(event)) === false) return
    await onPress?.()
  }
  // The box takes what an element without handlers of its own lets through. It is no second stop for the keyboard.
  return (
    <Stack
      ref={ref}
      onLayout={onLayout}
      tabIndex={-1}
      disabled={disabled}
      onPress={press}
      outlineStyle="none"
    >
      {cloneElement(child, { disabled: child.props.disabled ?? disabled, onPress: press })}
    </Stack>
  )
}
