/*
 * Draws one tab with its label and the line beneath it, both styled from isFocused alone. A press
 * reports the label to the caller and changes nothing here.
 */
import type { ReactNode } from 'react'
import { focusRing } from '../button/buttonVariants'
import type { StackProps } from '../primitives/createStack'
import { SizableText } from '../primitives/SizableText'
import { Stack } from '../primitives/stacks'

export type TabBarItemProps = {
  /** What it says. */
  name: ReactNode
  isFocused?: boolean
  onPress?: (name: string) => void
  tabItemStyle?: StackProps
}

export function TabBarItem({ name, isFocused = false, onPress, tabItemStyle }: TabBarItemProps) {
  // Only the focused tab takes part in the Tab key's order; the others have tabIndex -1 and are
  // reached through the key handling of the row. onPress stands after the tabItemStyle spread, so
  // a style cannot replace it. The name is passed on as a string: 3 arrives as "3".
  return (
    <Stack
      role="tab"
      aria-selected={isFocused}
      tabIndex={isFocused ? 0 : -1}
      height="$11"
      justifyContent="center"
      alignItems="center"
      group
      focusVisibleStyle={{ ...focusRing, outlineOffset: -2 }}
      {...tabItemStyle}
      onPress={() => onPress?.(String(name))}
    >
      <SizableText
        size="$headingSm"
        color={isFocused ? '$text' : '$textSubdued'}
        groupHoverStyle={{ color: '$text' }}
        numberOfLines={1}
        animation="quick"
      >
        {name}
      </SizableText>
      <Stack
        position="absolute"
        bottom={0}
        left={0}
        right={0}
        height={2}
        borderRadius="$full"
        bg="$text"
        animation="quick"
        opacity={isFocused ? 1 : 0}
        transform={isFocused ? 'none' : 'scaleX(0.4)'}
      />
    </Stack>
  )
}
