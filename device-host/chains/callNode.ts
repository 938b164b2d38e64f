/*
 * Posts JSON to a node and gives back the parsed reply; `callNode` puts a method into a JSON-RPC
 * 2.0 envelope and leaves the sending to `postToNode`.
 */
import type { JsonRpcAnswer } from '@shared/types/nodeProxy'
import { NodeSilent } from './NodeSilent'

const patienceMs = 20_000

export const postToNode = async ({ nodeUrl, body }: { nodeUrl: string; body: unknown }) => {
  try {
    const response = await fetch(nodeUrl, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify(body),
      signal: AbortSignal.timeout(patienceMs),
    })
    // Awaited inside the try, so a reply that breaks off or isn't JSON ends as NodeSilent, too.
    return await response.json()
  } catch {
    throw new NodeSilent()
  }
}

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
}): Promise<JsonRpcAnswer> => postToNode({ nodeUrl, body: { jsonrpc: '2.0', id, method, params } })
