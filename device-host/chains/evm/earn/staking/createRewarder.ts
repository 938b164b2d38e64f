import BigNumber from 'bignumber.js'
import type { Keeper } from '../../exchange/createKeeper'
import { stakingInterface } from '../earnInterfaces'
import { earnPlaces } from '../earnPlaces'

/** Pays stakers what they have earned. */
export const createRewarder = ({ keeper }: { keeper: Keeper }) => {
  /** What each was paid altogether, with what is still on its way. */
  const promises = new Map<string, BigNumber>()

  /** Nobody waits for it: the next look shows it. Amounts are all that an account has ever earned and was paid. */
  return ({ owner, earned, paid }: { owner: string; earned: BigNumber; paid: BigNumber }) => {
    const owed = earned.minus(BigNumber.max(paid, promises.get(owner) ?? 0))
    const value = BigInt(owed.shiftedBy(18).toFixed(0, BigNumber.ROUND_DOWN))
    if (value <= 0n) return
    promises.set(owner, earned)
    const data = stakingInterface.encodeFunctionData('depositTo', [owner])
    keeper
      .send([{ to: earnPlaces.staking, data, value, gas: 100_000 }])
      // What didn't arrive is owed again.
      .catch(() => promises.delete(owner))
  }
}
