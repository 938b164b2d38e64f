import { Divider } from '../primitives/Divider'
import { SizableText, type SizableTextProps } from '../primitives/SizableText'
import { XStack, YStack } from '../primitives/stacks'
import { Inline, withoutTags } from './Inline'
import type { MarkdownCell, MarkdownNode } from './MarkdownNode'

const headings = ['$headingXl', '$headingLg', '$headingMd', '$headingSm'] as const
const size = '$bodyMd'

const Line = ({ nodes, ...props }: SizableTextProps & { nodes: readonly MarkdownNode[] }) => (
  <SizableText size={size} whiteSpace="pre-wrap" {...props}>
    <Inline nodes={nodes} size={props.size ?? size} />
  </SizableText>
)

const TableRow = ({ cells, isHeader }: { cells: readonly MarkdownCell[]; isHeader?: boolean }) => (
  <XStack py="$2" gap="$3" borderBottomWidth={1} borderColor="$borderSubdued">
    {cells.map(({ tokens }, at) => (
      <Line key={at} nodes={tokens} flex={1} size={isHeader ? '$bodyMdMedium' : size} />
    ))}
  </XStack>
)

function List({ items = [], ordered, start }: MarkdownNode) {
  return (
    <YStack gap="$1.5">
      {items.map((item, at) => (
        <XStack key={at} gap="$2">
          <SizableText size={size} color="$textSubdued" minWidth="$4" fontVariant="tabular-nums">
            {ordered ? `${Number(start || 1) + at}.` : '•'}
          </SizableText>
          <YStack flex={1} gap="$1.5">
            <Blocks nodes={item.tokens ?? []} />
          </YStack>
        </XStack>
      ))}
    </YStack>
  )
}

function Block({ node }: { node: MarkdownNode }) {
  const nodes = node.tokens ?? []
  switch (node.type) {
    case 'heading':
      return (
        <Line
          role="heading"
          aria-level={node.depth}
          size={headings[(node.depth ?? 1) - 1] ?? '$headingSm'}
          nodes={nodes}
        />
      )
    case 'list':
      return <List {...node} />
    case 'hr':
      return <Divider />
    case 'blockquote':
      return (
        <YStack pl="$3" gap="$3" borderLeftWidth={2} borderColor="$borderStrong">
          <Blocks nodes={nodes} />
        </YStack>
      )
    case 'code':
      return (
        <SizableText
          size="$bodySm"
          fontFamily="$monoRegular"
          whiteSpace="pre-wrap"
          p="$3"
          bg="$bgSubdued"
          borderRadius="$2"
        >
          {node.text}
        </SizableText>
      )
    case 'table':
      return (
        <YStack>
          <TableRow isHeader cells={node.header ?? []} />
          {node.rows?.map((cells, at) => (
            <TableRow key={at} cells={cells} />
          ))}
        </YStack>
      )
    case 'html': {
      const text = withoutTags(node.text).trim()
      return text && <SizableText size={size}>{text}</SizableText>
    }
    case 'space':
    case 'def':
    case 'checkbox':
      return null
    default:
      return <Line nodes={node.tokens ? nodes : [node]} />
  }
}

export const Blocks = ({ nodes }: { nodes: readonly MarkdownNode[] }) =>
  nodes.map((node, at) => <Block key={at} node={node} />)
