import type { TxObstacle } from '../../base/types'
import type { ClientCfx } from '../client/ClientCfx'

/** In epochs, about a day: so far from its own epoch a transaction gets into blocks. */
const reach = 100_000

/**
 * The network takes each of an account's numbers once. One that is used, by a payment that no node knows, was used by
 * another one.
 */
export async function findObstacle({
  client,
  address,
  nonce,
  epochHeight,
}: {
  client: Pick<ClientCfx, 'getProgress'>
  address: string
  nonce: number
  epochHeight: number
}): Promise<TxObstacle | undefined> {
  const progress = await client.getProgress(address)
  if (progress.nonce > nonce) return {}
  return progress.epoch > epochHeight + reach ? { hasRunOut: true, isCertain: true } : undefined
}
