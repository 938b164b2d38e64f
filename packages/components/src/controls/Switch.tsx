/*
 * Draws a track with a thumb that slides when the switch is on. The state comes from value, or
 * from the component's own state if isUncontrolled is set; a press tells onChange the opposite
 * state in both cases.
 */
import { useState } from 'react'
import { focusRing } from '../button/buttonVariants'
import type { StackProps } from '../primitives/createStack'
import { Stack } from '../primitives/stacks'

export enum ESwitchSize {
  small = 'small',
  large = 'large',
}

export type SwitchProps = Omit<StackProps, 'children'> & {
  value?: boolean
  /** What an uncontrolled switch begins with. */
  defaultChecked?: boolean
  onChange?: (checked: boolean) => void
  size?: `${ESwitchSize}`
  /** Keeps its own state. */
  isUncontrolled?: boolean
  thumbProps?: StackProps
}

const edge = 2
/**
 * The track is as high as the thumb plus both edges, 32 for large. The thumb travels what is left
 * of the width: 54 - 28 - 4 = 22 for large, 38 - 20 - 4 = 14 for small.
 */
const measures = { small: { width: 38, thumb: 20 }, large: { width: 54, thumb: 28 } }

export function Switch(props: SwitchProps) {
  const {
    value = false,
    defaultChecked = false,
    onChange,
    size = 'large',
    isUncontrolled = false,
    thumbProps,
    disabled = false,
    ...settings
  } = props
  // Exists for controlled switches too, but is ignored there.
  const [own, setOwn] = useState(defaultChecked)
  const isOn = isUncontrolled ? own : value
  const { width, thumb } = size === 'small' ? measures.small : measures.large

  return (
    <Stack
      role="switch"
      aria-checked={isOn}
      width={width}
      height={thumb + 2 * edge}
      flexShrink={0}
      borderRadius="$full"
      bg={isOn ? '$bgPrimary' : '$borderStrong'}
      animation="quick"
      opacity={disabled ? 0.5 : undefined}
      hitSlop={{ top: 10, bottom: 10, left: 4, right: 4 }}
      focusVisibleStyle={focusRing}
      disabled={disabled}
      {...settings}
      onPress={() => {
        // A controlled switch stays as it is until the parent passes a new value.
        if (isUncontrolled) setOwn(!isOn)
        onChange?.(!isOn)
      }}
    >
      <Stack
        position="absolute"
        top={edge}
        left={edge}
        width={thumb}
        height={thumb}
        borderRadius="$full"
        bg={isOn ? '$bg' : '$bgThumb'}
        boxShadow="$raised"
        animation="quick"
        transform={isOn ? `translateX(${width - thumb - 2 * edge}px)` : 'none'}
        {...thumbProps}
      />
    </Stack>
  )
}
