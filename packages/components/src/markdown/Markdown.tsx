import { lexer } from 'marked'
import { useMemo } from 'react'
import type { StackProps } from '../primitives/createStack'
import { YStack } from '../primitives/stacks'
import { Blocks } from './Block'
import type { MarkdownNode } from './MarkdownNode'

type MarkdownProps = Omit<StackProps, 'children'> & { children: string }

const longestText = 20_000
const longestParagraph = 2000

/** For a long row of marks, the library takes minutes. */
const isReadable = (text: string): boolean =>
  text.length <= longestText && text.split('\n\n').every(({ length }) => length <= longestParagraph)

/** Draws a markdown text with the kit's own components, and one that is too long as it is written. */
export function Markdown({ children: text, ...props }: MarkdownProps) {
  const nodes: readonly MarkdownNode[] = useMemo(
    () => (isReadable(text) ? lexer(text) : [{ type: 'code', text }]),
    [text],
  )
  return (
    <YStack gap="$3" {...props}>
      <Blocks nodes={nodes} />
    </YStack>
  )
}
