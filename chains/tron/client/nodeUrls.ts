const join = (rpc: string, path: string): string => `${rpc.replace(/\/+$/, '')}/${path}`

/** A node answers questions in the way of EVM chains here, and takes transactions in its own way there. */
export const toJsonRpcUrl = (rpc: string): string => join(rpc, 'jsonrpc')
export const toBroadcastUrl = (rpc: string): string => join(rpc, 'wallet/broadcasttransaction')
