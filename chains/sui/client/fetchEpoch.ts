import type { SuiJsonRpcClient } from '@mysten/sui/jsonRpc'

/** How far the network has come. An epoch lasts a day. */
export async function fetchEpoch(
  client: Pick<SuiJsonRpcClient, 'getCheckpoint' | 'getLatestCheckpointSequenceNumber'>,
): Promise<bigint> {
  const id = await client.getLatestCheckpointSequenceNumber()
  return BigInt((await client.getCheckpoint({ id })).epoch)
}
