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
  const levels = events
    .filter(({ name }) => name.startsWith('Stake'))
    .map(({ name, args, time }) => ({
      time,
      stake: name === 'StakeLocked' ? toCoins(args.stake) : undefined,
    }))
  return levels.flatMap(({ time: from, stake }, place) => {
    const to = levels[place + 1]?.time ?? now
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

type Books = { paid: BigNumber; deposit: bigint }

/** What the account was paid for it. */
export const countPaid = (events: EarnEvent[]): BigNumber =>
  events.reduce<Books>(
    ({ paid, deposit }, { name, args }) => {
      if (name === 'Withdrawn') return { paid, deposit: deposit - args.amount }
      if (name !== 'Deposited') return { paid, deposit }
      return { paid: paid.plus(toCoins(args.deposit - deposit)), deposit: args.deposit }
    },
    { paid: new BigNumber(0), deposit: 0n },
  ).paid

/** The newest first. */
export const listStakingMoves = (events: EarnEvent[]): EarnMove[] => {
  let staked = new BigNumber(0)
  const moves = events.flatMap(({ name, args, txId, time }): EarnMove[] => {
    const move = { txId, time, token: '' }
    const before = staked
    if (name === 'StakeLocked') {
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
