import type { ReactNode } from 'react'
import type { StackProps } from '../primitives/createStack'
import { SizableText, type SizableTextProps } from '../primitives/SizableText'
import { XStack } from '../primitives/stacks'

type SectionHeaderProps = Omit<StackProps, 'title'> & {
  title: ReactNode
  titleProps?: SizableTextProps
}

/** Names the rows beneath it. Children stand at its end. */
export function SectionHeader({ title, titleProps, children, ...props }: SectionHeaderProps) {
  return (
    <XStack
      alignItems="center"
      justifyContent="space-between"
      gap="$3"
      px="$5"
      py="$2"
      bg="$bgApp"
      {...props}
    >
      <SizableText
        role="heading"
        aria-level={2}
        size="$headingXs"
        color="$textSubdued"
        flexShrink={1}
        {...titleProps}
      >
        {title}
      </SizableText>
      {children}
    </XStack>
  )
}
