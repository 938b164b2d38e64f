import { parseUnits } from 'ethers'
import type { KeeperCall } from '../exchange/createKeeper'
import { keeper } from '../exchange/places'
import { poolInterface } from './earnInterfaces'
import { earnPlaces } from './earnPlaces'
import { reserves } from './reserves'

const changeCount = 12

/** The part of the host's coins that it has borrowed after a part of the past. Today it is a half. */
const findShare = ({ part, coin }: { part: number; coin: number }) =>
  0.5 + 0.16 * Math.sin(2 * Math.PI * (1.5 + coin / 4) * (1 - part))

/** Lets the host have borrowed now more, now less: so the rates have a past. Gives what it sends at a moment of it. */
export const simulateLoans = (): ((part: number) => KeeperCall[]) => {
  const shares = reserves.map(() => 0.5)
  let done = 0
  return (part) => {
    if (part < (done + 1) / (changeCount + 0.1)) return []
    done += 1
    return reserves.map(({ token, decimals, lent }, coin) => {
      const share = findShare({ part: done / changeCount, coin })
      const change = (share - (shares[coin] ?? 0)) * Number(lent)
      shares[coin] = share
      const amount = parseUnits(Math.abs(change).toFixed(6), decimals)
      const data =
        change > 0
          ? poolInterface.encodeFunctionData('borrow', [token, amount, 2, 0, keeper])
          : poolInterface.encodeFunctionData('repay', [token, amount, 2, keeper])
      return { to: earnPlaces.pool, data, gas: 600_000 }
    })
  }
}
