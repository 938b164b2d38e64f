import type { JsonRpcAnswer } from '@shared/types/nodeProxy'
import { NodeSilent } from './NodeSilent'

/** The node's own words, errors included, for callers who are to see them. */
export const callNode = async ({
  nodeUrl,
  method,
  params = [],
  id = 0,
}: {
  nodeUrl: string
  method: string
  params?: unknown
  id?: number | string
}): Promise<JsonRpcAnswer> => {
  try {
    const response = await fetch(nodeUrl, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({ jsonrpc: '2.0', id, method, params }),
      signal: AbortSignal.timeout(20_000),
    })
    return await response.json()
  } catch {
    throw new NodeSilent()
  }
}
