/** One call that the wallet server passes on to a network's node. */
export type NodeProxyRequest = { route: string; params: unknown }

export type NodeProxyAnswer = { success: boolean; data?: unknown; error?: string }

export type JsonRpcAnswer = {
  jsonrpc: string
  id: number | string | null
  result?: unknown
  error?: { code: number; message: string; data?: unknown }
}
