/** A piece of a parsed text: which of the fields it has depends on its type. */
export type MarkdownNode = {
  type: string
  text?: string
  tokens?: readonly MarkdownNode[]
  /** Of a heading, from 1. */
  depth?: number
  /** Of a link. */
  href?: string
  /** Of a list. */
  ordered?: boolean
  start?: number | ''
  items?: readonly MarkdownNode[]
  /** Of a table. */
  header?: readonly MarkdownCell[]
  rows?: readonly (readonly MarkdownCell[])[]
}

export type MarkdownCell = { tokens: readonly MarkdownNode[] }
