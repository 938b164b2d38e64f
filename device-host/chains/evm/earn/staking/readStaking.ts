/*
 * Turns the log of the staking contract into earnings, payments and a list of moves. One call to
 * `readStakingEvents` feeds the rest, which are plain calculations over the same list and rely on
 * its order, the oldest first. `toCoins` brings the contract's integers to whole coins before they
 * are added up.
 */
import BigNumber from 'bignumber.js'
import { zeroPadValue } from 'ethers'
import type { JsonRpcProvider } from 'ethers'
import type { EarnMove } from '../../../Earn'
import { stakingInterface } from '../earnInterfaces'
import { earnPlaces } from '../earnPlaces'
import type { Growth } from '../measureGrowth'
import { readEvents } from '../readEvents'
import type { EarnEvent } from '../readEvents'

/** Percent a year. */
export const stakingRate = new BigNumber(5)

const year = 365 * 86_400

export const toCoins = (amount: bigint) => new BigNumber(amount.toString()).shiftedBy(-18)

/** All that an account did there and got, the oldest first. */
export const readStakingEvents = ({ node, owner }: { node: JsonRpcProvider; owner: string }) =>
  readEvents({
    node,
    contract: earnPlaces.staking,
    events: stakingInterface,
    names: ['Deposited', 'Withdrawn', 'StakeLocked', 'StakeUnlocked', 'StakeWithdrawn'],
    topics: [zeroPadValue(owner, 32)],
  })

/** What the stake has earned. Once it was asked back, it earns no more. */
export const listStakeGrowths = ({ events, now }: { events: EarnEvent[]; now: number }): Growth[] => {
  // `StakeLocked` opens a stretch with the whole stake; the other two names leave it undefined and
  // so open one without earnings. Each stretch ends at the next event, the last one at `now`.
  const levels = events
    .filter(({ name }) => name.startsWith('Stake'))
    .map(({ name, args, time }) => ({
      time,
      stake: name === 'StakeLocked' ? toCoins(args.stake) : undefined,
    }))
  return levels.flatMap(({ time: from, stake }, place) => {
    const to = levels[place + 1]?.time ?? now
    // Two events in the same second leave no stretch between them. Otherwise 100 coins over 73
    // days earn 100 × 5% × 73 / 365 = 1 coin.
    if (!stake || to <= from) return []
    return [
      {
        from,
        to,
        amount: stake
          .times(stakingRate)
          .div(100)
          .times(to - from)
          .div(year),
      },
    ]
  })
}

type Books = {
  /** All that the account was ever paid. */
  paid: BigNumber
  /** What it hasn't claimed of it. */
  left: BigNumber
}

/**
 * `Deposited` carries the new balance, not the payment, so the payment is the rise over what was
 * left. A balance of 3, then 2 withdrawn, then a balance of 5 gives `paid` 3 + (5 − 1) = 7 and
 * `left` 5.
 */
export const countRewards = (events: EarnEvent[]): Books =>
  events.reduce<Books>(
    ({ paid, left }, { name, args }) => {
      if (name === 'Withdrawn') return { paid, left: left.minus(toCoins(args.amount)) }
      if (name !== 'Deposited') return { paid, left }
      const now = toCoins(args.deposit)
      return { paid: paid.plus(now).minus(left), left: now }
    },
    { paid: new BigNumber(0), left: new BigNumber(0) },
  )

/** The newest first. */
export const listStakingMoves = (events: EarnEvent[]): EarnMove[] => {
  let staked = new BigNumber(0)
  const moves = events.flatMap(({ name, args, txId, time }): EarnMove[] => {
    const move = { txId, time, token: '' }
    const before = staked
    if (name === 'StakeLocked') {
      // The event tells the whole stake: after 2, a stake of 5 is a deposit of 3.
      staked = toCoins(args.stake)
      return [{ ...move, kind: 'deposit', amount: staked.minus(before) }]
    }
    if (name === 'StakeUnlocked') return [{ ...move, kind: 'askBack', amount: staked }]
    if (name === 'StakeWithdrawn') {
      staked = new BigNumber(0)
      return [{ ...move, kind: 'withdrawal', amount: before }]
    }
    return name === 'Withdrawn' ? [{ ...move, kind: 'claim', amount: toCoins(args.amount) }] : []
  })
  return moves.toReversed()
}
