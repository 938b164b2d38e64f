/*
 * Draws a row of small key caps, one Key for each key, under a compound component.
 */
import type { StackProps } from '../primitives/createStack'
import { SizableText } from '../primitives/SizableText'
import { XStack } from '../primitives/stacks'
import { withStaticProperties } from '../utils/withStaticProperties'

const Keys = (props: StackProps) => <XStack gap="$1" {...props} />

/**
 * The cap has a minimum width instead of a fixed one, so a longer name widens it while a single
 * letter stays square.
 */
const Key = ({ children, ...props }: StackProps) => (
  <XStack
    minWidth="$5"
    height="$5"
    px="$1"
    alignItems="center"
    justifyContent="center"
    borderRadius="$1"
    bg="$bgStrong"
    {...props}
  >
    <SizableText size="$bodySmMedium" color="$textSubdued">
      {children}
    </SizableText>
  </XStack>
)

/** Keys that are pressed together. */
export const Shortcut = withStaticProperties(Keys, { Key })
