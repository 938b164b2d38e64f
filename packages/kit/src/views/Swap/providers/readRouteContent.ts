export type RouteNode = { images: string[]; label: string }

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null

function readNode(node: unknown): RouteNode[] {
  if (!isRecord(node)) return []
  const images = (Array.isArray(node.images) ? node.images : []).flatMap((image: unknown) =>
    isRecord(image) && typeof image.logoImageUri === 'string' ? [image.logoImageUri] : [],
  )
  return [{ images, label: typeof node.label === 'string' ? node.label : '' }]
}

/** How a provider describes its way from one token to the other: in words, or in rows of places that it passes. */
export function readRouteContent(content: unknown): string | RouteNode[][] {
  if (typeof content === 'string') return content
  if (!Array.isArray(content)) return []
  const rows = content.map((row: unknown) => (Array.isArray(row) ? row.flatMap(readNode) : []))
  return rows.filter((row) => row.length > 0)
}
