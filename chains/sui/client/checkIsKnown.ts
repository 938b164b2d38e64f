import type { SuiJsonRpcClient } from '@mysten/sui/jsonRpc'
import { checkIsMissing } from './checkIsMissing'

/** Whether the network has carried out a transaction. Fails unless the node says a clear yes or no. */
export async function checkIsKnown({
  client,
  txid: digest,
}: {
  client: Pick<SuiJsonRpcClient, 'getTransactionBlock'>
  txid: string
}): Promise<boolean> {
  try {
    return (await client.getTransactionBlock({ digest })).digest === digest
  } catch (error) {
    if (checkIsMissing(error)) return false
    throw error
  }
}
