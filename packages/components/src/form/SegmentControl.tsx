/*
 * Renders a strip of segments for a value that the caller owns: a press calls onChange, and the
 * highlight moves once the caller passes the new value back. moveChoice handles the arrow keys by
 * focusing another segment and clicking it, so they report through the same onPress. It is set
 * after the caller's props and therefore replaces an onKeyDown passed in.
 */
import type { ReactNode } from 'react'
import { focusRing } from '../button/buttonVariants'
import type { StackProps } from '../primitives/createStack'
import { SizableText } from '../primitives/SizableText'
import { XStack } from '../primitives/stacks'
import { moveChoice } from './moveFocus'

export type SegmentControlProps<Value extends string | number> = Omit<StackProps, 'children'> & {
  value: Value
  onChange: (value: Value) => void
  /**
   * Values double as React keys and must be distinct. A string label gets the text style and the
   * colour of the chosen state; other nodes are drawn as they are.
   */
  options: readonly { label: ReactNode; value: Value; testID?: string }[]
  fullWidth?: boolean
  /**
   * Applied to each segment after the default styles, so a bg given here also covers the chosen
   * segment's colour. onPress comes later and can't be replaced.
   */
  segmentControlItemStyleProps?: StackProps
}

/** A few choices side by side, of which at most one holds. */
export function SegmentControl<Value extends string | number>({
  value,
  onChange,
  options,
  fullWidth = false,
  segmentControlItemStyleProps,
  ...props
}: SegmentControlProps<Value>) {
  // The comparison is strict: the number 1 doesn't match an option '1'. With no match the first
  // segment takes tabIndex 0, which keeps the group reachable by Tab.
  const isChosen = options.some((option) => option.value === value)
  return (
    <XStack
      role="radiogroup"
      flexWrap="wrap"
      alignSelf={fullWidth ? 'stretch' : 'flex-start'}
      maxWidth="100%"
      p="$0.5"
      borderRadius="$2.5"
      bg="$bgStrong"
      {...props}
      onKeyDown={moveChoice}
    >
      {options.map((option, at) => {
        const isOn = option.value === value
        return (
          <XStack
            key={option.value}
            role="radio"
            aria-checked={isOn}
            testID={option.testID}
            tabIndex={isOn || (!isChosen && at === 0) ? 0 : -1}
            flexShrink={1}
            flex={fullWidth ? 1 : undefined}
            alignItems="center"
            justifyContent="center"
            minHeight={32}
            px="$3"
            // Words stay whole. Where they don't fit side by side, some go into the next line.
            minWidth="min-content"
            $xs={{ px: '$1' }}
            hitSlop={{ top: 6, bottom: 6 }}
            borderRadius="$2"
            bg={isOn ? '$bgSelected' : '$transparent'}
            boxShadow={isOn ? '$raised' : undefined}
            focusVisibleStyle={focusRing}
            {...segmentControlItemStyleProps}
            onPress={() => onChange(option.value)}
          >
            {typeof option.label === 'string' ? (
              <SizableText
                size="$bodyMdMedium"
                color={isOn ? '$text' : '$textSubdued'}
                textAlign="center"
                overflowWrap="break-word"
                numberOfLines={2}
              >
                {option.label}
              </SizableText>
            ) : (
              option.label
            )}
          </XStack>
        )
      })}
    </XStack>
  )
}
