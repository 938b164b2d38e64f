import type { SuiJsonRpcClient } from '@mysten/sui/jsonRpc'
import type { ObjectRef } from '@mysten/sui/transactions'
import { KelvraLocalError } from '@shared/errors'
import { wait } from '@shared/helpers/timingHelpers'

/** As transactions name it, with what it is worth. */
export type SuiCoin = ObjectRef & { units: bigint }

const pageSize = 50
const mostFailures = 5
const pauseMs = 300

/** All coins of one type that an account has. A page that fails is asked for again. */
export async function fetchCoins({
  client,
  address: owner,
  coinType,
}: {
  client: Pick<SuiJsonRpcClient, 'getCoins'>
  address: string
  coinType: string
}): Promise<SuiCoin[]> {
  const coins: SuiCoin[] = []
  let cursor: string | null | undefined
  let failures = 0
  for (;;) {
    try {
      const page = await client.getCoins({ owner, coinType, cursor, limit: pageSize })
      for (const { coinObjectId: objectId, version, digest, balance } of page.data) {
        coins.push({ objectId, version, digest, units: BigInt(balance) })
      }
      if (!page.hasNextPage) return coins
      cursor = page.nextCursor
      failures = 0
    } catch {
      failures += 1
      if (failures === mostFailures) {
        throw new KelvraLocalError('Failed to fetch coins, maximum retry attempts reached')
      }
      await wait(pauseMs)
    }
  }
}
