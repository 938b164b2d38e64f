import type { SuiJsonRpcClient } from '@mysten/sui/jsonRpc'
import { InsufficientBalance } from '@shared/errors'
import { fetchCoins } from '../client/fetchCoins'
import type { SuiCoin } from '../client/fetchCoins'
import { pickCoins } from './pickCoins'

export type CoinQuery = {
  client: SuiJsonRpcClient
  address: string
  coinType: string
  symbol: string
  units: bigint
}

/** Enough coins of one type for a payment. Those that are taken count only where no others are enough. */
export async function findCoins({
  symbol,
  units,
  checkIsTaken = () => false,
  ...query
}: CoinQuery & { checkIsTaken?: (coin: SuiCoin) => boolean }): Promise<SuiCoin[] | 'taken'> {
  const coins = await fetchCoins(query)
  const found = pickCoins({ coins: coins.filter((coin) => !checkIsTaken(coin)), units })
  if (found) return found
  if (pickCoins({ coins, units })) return 'taken'
  throw new InsufficientBalance({ info: { symbol } })
}
