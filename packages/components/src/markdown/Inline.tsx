import type { ReactNode } from 'react'
import type { TextSizeToken } from '../style/textTokens'
import { Anchor } from '../text/Anchor'
import type { MarkdownNode } from './MarkdownNode'

type InlineProps = { nodes: readonly MarkdownNode[]; size: TextSizeToken }

const entities: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', '#39': "'" }

const toPlainText = (text = '') =>
  text.replace(/&(amp|lt|gt|quot|#39);/g, (_, name: string) => entities[name] ?? '')

/** Tags are left out: none of them becomes a part of the page. */
export const withoutTags = (html = ''): string => html.replace(/<br\s*\/?>/gi, '\n').replace(/<[^>]*>/g, '')

function drawNode(node: MarkdownNode, size: TextSizeToken): ReactNode {
  const inner = node.tokens ? <Inline nodes={node.tokens} size={size} /> : toPlainText(node.text)
  switch (node.type) {
    case 'strong':
      return <strong style={{ fontWeight: 600 }}>{inner}</strong>
    case 'em':
      return <em>{inner}</em>
    case 'del':
      return <del>{inner}</del>
    case 'codespan':
      return <code style={{ fontSize: '0.9em' }}>{node.text}</code>
    case 'br':
      return '\n'
    case 'html':
      return withoutTags(node.text)
    case 'link':
      return (
        <Anchor size={size} color="$textInfo" href={node.href}>
          {inner}
        </Anchor>
      )
    default:
      return inner
  }
}

/** Words within a line. */
export const Inline = ({ nodes, size }: InlineProps) =>
  nodes.map((node, at) => <span key={at}>{drawNode(node, size)}</span>)
