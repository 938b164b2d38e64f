import { lexer } from 'marked'
import { useMemo } from 'react'
import type { StackProps } from '../primitives/createStack'
import { YStack } from '../primitives/stacks'
import { Blocks } from './Block'
import type { MarkdownNode } from './MarkdownNode'

type MarkdownProps = Omit<StackProps, 'children'> & { children: string }

/** Draws a markdown text with the kit's own components. */
export function Markdown({ children: text, ...props }: MarkdownProps) {
  const nodes: readonly MarkdownNode[] = useMemo(() => lexer(text), [text])
  return (
    <YStack gap="$3" {...props}>
      <Blocks nodes={nodes} />
    </YStack>
  )
}
