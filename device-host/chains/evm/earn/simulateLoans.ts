import { parseUnits } from 'ethers'
import type { KeeperCall } from '../exchange/createKeeper'
import { keeper } from '../exchange/places'
import { poolInterface } from './earnInterfaces'
import { earnPlaces } from './earnPlaces'
import { reserves } from './reserves'

/** Of all coins together, in turn. Each takes as much room in the chain's state as four trades. */
const changeCount = 18

/** The part of the host's coins that it has borrowed after a part of the past. Today it is a half. */
const findShare = ({ part, coin }: { part: number; coin: number }) =>
  0.5 + 0.16 * Math.sin(2 * Math.PI * (1.5 + coin / 4) * (1 - part))

/** Lets the host have borrowed now more, now less: so the rates have a past. Gives what it sends at a moment of it. */
export const simulateLoans = (): ((part: number) => KeeperCall[]) => {
  const shares = reserves.map(() => 0.5)
  let done = 0
  return (part) => {
    const coin = done % reserves.length
    const reserve = reserves[coin]
    if (!reserve || part < (done + 1) / (changeCount + 1)) return []
    done += 1
    const { token, decimals, lent } = reserve
    // The last change of each coin brings it back to a half.
    const share = findShare({ part: Math.min(1, (done + reserves.length - 1) / changeCount), coin })
    const change = (share - (shares[coin] ?? 0)) * Number(lent)
    shares[coin] = share
    const amount = parseUnits(Math.abs(change).toFixed(6), decimals)
    const data =
      change > 0
        ? poolInterface.encodeFunctionData('borrow', [token, amount, 2, 0, keeper])
        : poolInterface.encodeFunctionData('repay', [token, amount, 2, keeper])
    return [{ to: earnPlaces.pool, data, gas: 600_000 }]
  }
}
