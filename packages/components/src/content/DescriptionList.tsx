/*
 * Builds a column of rows, where each row puts a name at one side and its value at the other. The
 * parts are joined into one compound component: the list carries Item, and Item carries Key and
 * Value. They share no state, and callers nest them and may override their settings.
 */
import type { ReactNode } from 'react'
import { NATIVE_HIT_SLOP } from '../actions/hitSlop'
import type { IconName } from '../icons/findDrawing'
import { Icon } from '../icons/Icon'
import { Image } from '../image/Image'
import type { ImageSource } from '../image/imageSource'
import type { StackProps } from '../primitives/createStack'
import { SizableText, type SizableTextProps } from '../primitives/SizableText'
import { XStack, YStack } from '../primitives/stacks'
import { withStaticProperties } from '../utils/withStaticProperties'

type ValueProps = StackProps & {
  children?: ReactNode
  source?: ImageSource
  textProps?: SizableTextProps
  icon?: IconName
  iconAfter?: IconName
}

const List = (props: StackProps) => <YStack gap="$4" {...props} />

const Item = (props: StackProps) => (
  <XStack
    alignItems="center"
    justifyContent="space-between"
    columnGap="$4"
    // Beside a long name, the value would have room for a letter a line.
    $xs={{ flexWrap: 'wrap' }}
    {...props}
  />
)

const Key = (props: SizableTextProps) => (
  // A name longer than the row goes on in the next line.
  <SizableText size="$bodyMd" color="$textSubdued" maxWidth="100%" {...props} />
)

/**
 * Shows an optional image, icon, text and trailing icon, in that order. The remaining settings go
 * to the row, while textProps go to the text.
 */
function Value({ children, source, textProps, icon, iconAfter, onPress, ...props }: ValueProps) {
  // The vertical padding and the negative margin cancel out, so a pressable value gets a taller
  // box without making its row taller. Without onPress this is undefined, and spreading it adds
  // nothing.
  const pressable =
    onPress &&
    ({ role: 'button', userSelect: 'none', py: '$1', my: '$-1', hoverStyle: { opacity: 0.6 } } as const)
  return (
    <XStack
      alignItems="center"
      flexShrink={1}
      hitSlop={NATIVE_HIT_SLOP}
      onPress={onPress}
      {...pressable}
      {...props}
    >
      {source && <Image source={source} size="$5" />}
      {icon && <Icon name={icon} mr="$1" color="$iconSubdued" size="$4" />}
      <SizableText size="$bodyMdMedium" textAlign="right" flexShrink={1} {...textProps}>
        {children}
      </SizableText>
      {iconAfter && <Icon name={iconAfter} ml="$1" color="$iconSubdued" size="$4" />}
    </XStack>
  )
}

/** Rows of names and values. */
export const DescriptionList = withStaticProperties(List, {
  Item: withStaticProperties(Item, { Key, Value }),
})
