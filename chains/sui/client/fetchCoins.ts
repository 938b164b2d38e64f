import type { SuiJsonRpcClient } from '@mysten/sui/jsonRpc'
import type { ObjectRef } from '@mysten/sui/transactions'
import { wait } from '@shared/helpers/timingHelpers'
import { readQuantity } from '../../base/numbers/readQuantity'

/** As transactions name it, with what it is worth. */
export type SuiCoin = ObjectRef & { units: bigint }

const pageSize = 50
const mostFailures = 5
const pauseMs = 300

/**
 * All coins of one type that an account has. A page that fails is asked for again. Pages may tell a coin twice, and
 * after one with nothing new there would be no end.
 */
export async function fetchCoins({
  client,
  address: owner,
  coinType,
}: {
  client: Pick<SuiJsonRpcClient, 'getCoins'>
  address: string
  coinType: string
}): Promise<SuiCoin[]> {
  const coins = new Map<string, SuiCoin>()
  let cursor: string | null | undefined
  let failures = 0
  for (;;) {
    try {
      const page = await client.getCoins({ owner, coinType, cursor, limit: pageSize })
      const known = coins.size
      for (const { coinObjectId: objectId, version, digest, balance } of page.data) {
        coins.set(objectId, {
          objectId,
          version,
          digest,
          units: readQuantity({ name: 'balance', value: balance }),
        })
      }
      if (!page.hasNextPage || coins.size === known) return [...coins.values()]
      cursor = page.nextCursor
      failures = 0
    } catch (error) {
      failures += 1
      if (failures === mostFailures) throw error
      await wait(pauseMs)
    }
  }
}
