import type { SuiJsonRpcClient } from '@mysten/sui/jsonRpc'

export type ObjectVersion = { version: bigint; lastTxid?: string | null } | 'gone' | undefined

/** Nodes tell no more at once. */
const most = 50

/** What each object is now, in their order. Nothing for one that the node doesn't know. */
export async function fetchVersions({
  client,
  ids,
}: {
  client: Pick<SuiJsonRpcClient, 'multiGetObjects'>
  ids: string[]
}): Promise<ObjectVersion[]> {
  const found = await client.multiGetObjects({
    ids: ids.slice(0, most),
    options: { showPreviousTransaction: true },
  })
  return found.map(({ data, error }) => {
    if (data) return { version: BigInt(data.version), lastTxid: data.previousTransaction }
    return error?.code === 'deleted' ? 'gone' : undefined
  })
}
