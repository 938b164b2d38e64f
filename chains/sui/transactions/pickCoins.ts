import type { SuiCoin } from '../client/fetchCoins'

const compare = (a: SuiCoin, b: SuiCoin): number =>
  a.units === b.units ? a.objectId.localeCompare(b.objectId) : a.units < b.units ? 1 : -1

/** The largest first, so that a payment asked for once more takes the same. Nothing where they aren't enough. */
export function pickCoins({ coins, units }: { coins: SuiCoin[]; units: bigint }): SuiCoin[] | undefined {
  const picked: SuiCoin[] = []
  let sum = 0n
  for (const coin of coins.toSorted(compare)) {
    picked.push(coin)
    sum += coin.units
    if (sum >= units) return picked
  }
  return undefined
}
