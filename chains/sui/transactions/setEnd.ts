import type { SuiJsonRpcClient } from '@mysten/sui/jsonRpc'
import type { Transaction } from '@mysten/sui/transactions'
import { fetchEpoch } from '../client/fetchEpoch'

/** A payment that is lost on its way ends by itself. It has one epoch more, for who confirms right before one is over. */
export async function setEnd({ tx, client }: { tx: Transaction; client: SuiJsonRpcClient }): Promise<void> {
  if (!tx.getData().expiration) tx.setExpiration({ Epoch: String((await fetchEpoch(client)) + 1n) })
}
